import { BrenvoBlackLettersLogo } from '@brenvo/design-system'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { ChangeLanguageHeaderButton } from '../components/header/ChangeLanguageHeaderButton'
import { LoginWithEmailScreen } from '../features/auth/LoginWithEmailScreen'
import { OnboardingScreen } from '../features/auth/OnboardingScreen'
import { DeepLinkScreen } from './DeepLinkScreen'
import { type RouteParams, Routes } from './routes'
import { defaultNavigationOptions } from './screenPresets'

const Stack = createNativeStackNavigator<RouteParams>()
const withLanguageSwitch = { headerRight: () => <ChangeLanguageHeaderButton /> }

/** What there is while nobody is signed in. */
export function RegisterStack() {
  return (
    <Stack.Navigator
      screenOptions={({ navigation }) => ({
        ...defaultNavigationOptions(() => navigation.goBack()),
        headerTitle: () => <BrenvoBlackLettersLogo width={100} height={24} />,
      })}
    >
      <Stack.Screen
        name={Routes.ONBOARDING_SCREEN}
        component={OnboardingScreen}
        options={{ headerShown: false }}
      />
      <Stack.Screen
        name={Routes.DEEP_LINK_SCREEN}
        component={DeepLinkScreen}
        options={{ headerShown: false }}
      />
      <Stack.Screen
        name={Routes.LOGIN_WITH_EMAIL_SCREEN}
        component={LoginWithEmailScreen}
        options={withLanguageSwitch}
      />
    </Stack.Navigator>
  )
}

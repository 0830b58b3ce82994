import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { HomeScreen } from '../features/home/HomeScreen'
import { type RouteParams, Routes } from './routes'
import { tabRootOptions } from './screenPresets'

const Stack = createNativeStackNavigator<RouteParams>()

export function HomeStack() {
  return (
    <Stack.Navigator>
      <Stack.Screen name={Routes.HOME} component={HomeScreen} options={tabRootOptions} />
    </Stack.Navigator>
  )
}

import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { MyAccountScreen } from '../features/account/MyAccountScreen'
import { EditProductScreen } from '../features/own-products/EditProductScreen'
import { type RouteParams, Routes } from './routes'
import { defaultCustomNavigationOptions } from './screenPresets'

const Stack = createNativeStackNavigator<RouteParams>()

export function AccountStack() {
  return (
    <Stack.Navigator screenOptions={defaultCustomNavigationOptions}>
      <Stack.Screen name={Routes.MY_ACCOUNT} component={MyAccountScreen} />
      <Stack.Screen name={Routes.EDIT_PRODUCT} component={EditProductScreen} />
    </Stack.Navigator>
  )
}

import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { CartScreen } from '../features/cart/CartScreen'
import { type RouteParams, Routes } from './routes'
import { tabRootOptions } from './screenPresets'

const Stack = createNativeStackNavigator<RouteParams>()

export function CartStack() {
  return (
    <Stack.Navigator>
      <Stack.Screen name={Routes.CART} component={CartScreen} options={tabRootOptions} />
    </Stack.Navigator>
  )
}

import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { AssortmentScreen } from '../features/catalogue/AssortmentScreen'
import { type RouteParams, Routes } from './routes'
import { tabRootOptions } from './screenPresets'

const Stack = createNativeStackNavigator<RouteParams>()

export function AssortmentStack() {
  return (
    <Stack.Navigator>
      <Stack.Screen name={Routes.ASSORTMENT} component={AssortmentScreen} options={tabRootOptions} />
    </Stack.Navigator>
  )
}

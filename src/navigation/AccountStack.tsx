import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { MyAccountScreen } from '../features/account/MyAccountScreen'
import { MerchantSearchScreen } from '../features/add-merchant/search/MerchantSearchScreen'
import { MerchantSelectorEditScreen } from '../features/businesses/management/MerchantSelectorEditScreen'
import { UpdateBusinessScreen } from '../features/businesses/UpdateBusinessScreen'
import { EditProductScreen } from '../features/own-products/EditProductScreen'
import { type RouteParams, Routes } from './routes'
import { defaultCustomNavigationOptions } from './screenPresets'

const Stack = createNativeStackNavigator<RouteParams>()

export function AccountStack() {
  return (
    <Stack.Navigator screenOptions={defaultCustomNavigationOptions}>
      <Stack.Screen name={Routes.MY_ACCOUNT} component={MyAccountScreen} />
      <Stack.Screen name={Routes.MERCHANT_SELECTOR_EDIT_SCREEN} component={MerchantSelectorEditScreen} />
      <Stack.Screen name={Routes.MERCHANT_SEARCH} component={MerchantSearchScreen} />
      <Stack.Screen name={Routes.UPDATE_BUSINESS_SCREEN} component={UpdateBusinessScreen} />
      <Stack.Screen name={Routes.EDIT_PRODUCT} component={EditProductScreen} />
    </Stack.Navigator>
  )
}

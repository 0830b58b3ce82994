import { NavigationWrapper } from '@/navigation/navigationRef'
import { Routes } from '@/navigation/routes'

/** Opens the cart tab, and closes the screens above the cart. */
export const openCart = () =>
  NavigationWrapper.navigationRef?.navigate(
    Routes.BOTTOM_TAB_NAVIGATION,
    { screen: Routes.SHOPPING_CART_STACK, params: { screen: Routes.CART, pop: true } },
    { pop: true },
  )

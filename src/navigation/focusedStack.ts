import { NavigationWrapper } from './navigationRef'
import { type RouteName, type RouteParams, Routes } from './routes'

/** The stack of the tab in focus. */
export const focusedStackNameRef: { current: RouteName } = { current: Routes.HOME_STACK }

/** For sheets, which lie over all tabs: opens a screen that several stacks have, in the one that is shown. */
export const openInFocusedTab = <Name extends RouteName>(
  screen: Name,
  ...[params]: undefined extends RouteParams[Name]
    ? [params?: RouteParams[Name]]
    : [params: RouteParams[Name]]
) =>
  NavigationWrapper.navigationRef?.navigate(
    Routes.BOTTOM_TAB_NAVIGATION,
    { screen: focusedStackNameRef.current, params: { screen, params } },
    { pop: true },
  )

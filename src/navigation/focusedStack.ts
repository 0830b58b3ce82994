import { NavigationWrapper } from './navigationRef'
import { type RouteName, type RouteParams, Routes } from './routes'

/** Asked when it is needed: tabs that a reset builds beneath a sheet never hear that one of them is in focus. */
function focusedStackName() {
  const tabs = NavigationWrapper.navigationRef?.getRootState()?.routes[0]?.state
  return (tabs?.routes[tabs.index ?? 0]?.name ?? Routes.HOME_STACK) as RouteName
}

/** For sheets, which lie over all tabs: opens a screen that several stacks have, in the one that is shown. */
export const openInFocusedTab = <Name extends RouteName>(
  screen: Name,
  ...[params]: undefined extends RouteParams[Name]
    ? [params?: RouteParams[Name]]
    : [params: RouteParams[Name]]
) =>
  NavigationWrapper.navigationRef?.navigate(
    Routes.BOTTOM_TAB_NAVIGATION,
    { screen: focusedStackName(), params: { screen, params } },
    { pop: true },
  )

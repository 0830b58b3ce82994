import { focusedStackNameRef } from '../../../navigation/focusedStack'
import { NavigationWrapper } from '../../../navigation/navigationRef'
import { type RouteName, Routes } from '../../../navigation/routes'

/** Sheets lie over the tabs; a tool opens inside the tab that shows the list. */
export const openTool = (screen: RouteName) =>
  NavigationWrapper.navigationRef?.navigate(
    Routes.BOTTOM_TAB_NAVIGATION,
    { screen: focusedStackNameRef.current, params: { screen } },
    { pop: true },
  )

import { type RouteName, Routes } from './routes'

/** The stack of the tab in focus. Sheets open a screen inside it: `navigate(BOTTOM_TAB_NAVIGATION, { screen })`. */
export const focusedStackNameRef: { current: RouteName } = { current: Routes.HOME_STACK }

import type { Routes } from '../../navigation/routes'

type Navigation = { getState: () => { routeNames: readonly string[] } }

/** Whether the stack around a screen knows a route: what leads nowhere isn't offered. */
export const hasScreen = (navigation: Navigation, route: (typeof Routes)[keyof typeof Routes]) =>
  navigation.getState().routeNames.includes(route)

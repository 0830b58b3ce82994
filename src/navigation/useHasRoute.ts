import { useSyncExternalStore } from 'react'
import { NavigationWrapper } from './navigationRef'
import type { RouteName } from './routes'

type Level = { routeNames?: readonly string[]; routes: readonly { state?: object }[] }

/** Whether any navigator on screen knows a route: what leads nowhere isn't offered. */
export const useHasRoute = (name: RouteName): boolean =>
  useSyncExternalStore(followNavigation, () => {
    const root = NavigationWrapper.navigationRef?.getRootState()
    return root !== undefined && isIn(root, name)
  })

const followNavigation = (listener: () => void) =>
  NavigationWrapper.navigationRef?.addListener('state', listener) ?? (() => undefined)

const isIn = ({ routeNames, routes }: Level, name: string): boolean =>
  Boolean(routeNames?.includes(name)) || routes.some(({ state }) => state && isIn(state as Level, name))

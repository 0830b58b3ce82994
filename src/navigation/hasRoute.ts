import { NavigationWrapper } from './navigationRef'
import type { RouteName } from './routes'

type Level = { routeNames?: readonly string[]; routes: readonly { state?: object }[] }

/** Whether any navigator on screen knows a route: what leads nowhere isn't offered. */
export function hasRoute(name: RouteName): boolean {
  const isIn = ({ routeNames, routes }: Level): boolean =>
    Boolean(routeNames?.includes(name)) || routes.some(({ state }) => state && isIn(state as Level))
  const root = NavigationWrapper.navigationRef?.getRootState()
  return root !== undefined && isIn(root)
}

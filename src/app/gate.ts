type RouteSet = 'update' | 'maintenance' | 'signedOut' | 'signedIn'

type State = { mandatoryUpdate: boolean; maintenanceScreen: boolean; isSignedIn: boolean }

/** Which of its four sets of routes the root stack holds. A version that must go wins over everything. */
export function chooseRouteSet({ mandatoryUpdate, maintenanceScreen, isSignedIn }: State): RouteSet {
  if (mandatoryUpdate) return 'update'
  if (maintenanceScreen) return 'maintenance'
  return isSignedIn ? 'signedIn' : 'signedOut'
}

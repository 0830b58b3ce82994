import { chooseRouteSet } from './chooseRouteSet'

test.each([
  { mandatoryUpdate: true, maintenanceScreen: true, isSignedIn: true, shows: 'update' },
  { mandatoryUpdate: false, maintenanceScreen: true, isSignedIn: true, shows: 'maintenance' },
  { mandatoryUpdate: false, maintenanceScreen: false, isSignedIn: false, shows: 'signedOut' },
  { mandatoryUpdate: false, maintenanceScreen: false, isSignedIn: true, shows: 'signedIn' },
])('the root navigator shows $shows', ({ shows, ...state }) => {
  expect(chooseRouteSet(state)).toBe(shows)
})

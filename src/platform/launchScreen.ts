import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen'

/** The system's picture in front of the app stays until `hideLaunchScreen`. */
export function keepLaunchScreen() {
  preventAutoHideAsync().catch(() => undefined)
}

export function hideLaunchScreen() {
  hideAsync().catch(() => undefined)
}

import { BackHandler } from 'react-native'

/**
 * Adds a handler for the back button. The latest handler is called first, and the others only if it returns
 * false. Returns the function that unsubscribes.
 */
export function onHardwareBack(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler)
  return () => subscription.remove()
}

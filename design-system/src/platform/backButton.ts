import { BackHandler } from 'react-native'

/** The newest handler is asked first; one that gives true has dealt with the press. */
export function onHardwareBack(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler)
  return () => subscription.remove()
}

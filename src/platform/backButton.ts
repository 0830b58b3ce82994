import { onHardwareBack as listen } from '@brenvo/design-system/src/platform/backButton'
import { DeviceEventEmitter } from 'react-native'

/** Sheets of the design system listen too, so there is one queue: the newest handler is asked first. */
export const onHardwareBack = listen

/** Hears every press of Android's button. A handler in the queue hears only those that no newer one has dealt with. */
export function watchHardwareBack(onPress: () => void): () => void {
  const subscription = DeviceEventEmitter.addListener('hardwareBackPress', onPress)
  return () => subscription.remove()
}

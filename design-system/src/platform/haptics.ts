import { ImpactFeedbackStyle, impactAsync } from 'expo-haptics'

/** A light tick. Devices without haptics, and people who switched them off, feel nothing. */
export function vibrate() {
  impactAsync(ImpactFeedbackStyle.Light).catch(() => undefined)
}

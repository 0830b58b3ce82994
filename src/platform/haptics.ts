import { vibrate as tick } from '@brenvo/design-system/src/platform/haptics'

/** The light tick that the design system's rows give too. */
export const vibrate = tick

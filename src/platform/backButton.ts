import { onHardwareBack as listen } from '@brenvo/design-system/src/platform/backButton'

/** Sheets of the design system listen too, so there is one queue: the newest handler is asked first. */
export const onHardwareBack = listen

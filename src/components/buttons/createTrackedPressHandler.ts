import { Analytics } from '@/services/eventAnalytics'

/** Returns a press handler that logs the analytics event, if there is one, before it calls `onPress`. */
export const createTrackedPressHandler =
  (analyticsEvent: string | undefined, onPress: (() => void) | undefined) => () => {
    if (analyticsEvent) Analytics.logEvent(analyticsEvent)
    onPress?.()
  }

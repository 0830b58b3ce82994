import { Analytics } from '../../services/eventAnalytics'

/** Event analytics hears of a press before anything comes of it. */
export const withEvent = (analyticsEvent: string | undefined, onPress: (() => void) | undefined) => () => {
  if (analyticsEvent) Analytics.logEvent(analyticsEvent)
  onPress?.()
}

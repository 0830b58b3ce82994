import { Analytics, type AnalyticsEvent } from '@brenvo/analytics'
import { report } from '../platform/report'
import { analyticsUrl, mixPanelId } from './config'
import { logInfo } from './logging'
import { Storage } from './storage'

const send = analyticsUrl
  ? (event: AnalyticsEvent, token: string) => report(`${analyticsUrl}/product`, event, token)
  : undefined

function createAnalytics() {
  try {
    return new Analytics({ mixpanel: { token: mixPanelId, storage: Storage, send } }).instance
  } catch (error) {
    logInfo({ text: `Product analytics is off: ${error}`, ddLogEnabled: true })
    return undefined
  }
}

/** Undefined in a build without the URL or the key of product analytics. The app works without it. */
export const analyticsSingleton = createAnalytics()

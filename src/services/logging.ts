import { report } from '../platform/report'
import {
  awsAppsyncGraphqlendpoint,
  customerServiceUrl,
  datadogClientToken,
  datadogEnv,
  datadogRumAppId,
  monitoringUrl,
  shopServiceUrl,
  shopUrl,
} from './config'

type Message = {
  kind: 'log' | 'action' | 'user'
  name: string
  /** Of logs. */
  level?: 'info' | 'error'
  /** Of actions: what a person tapped, what the app did by itself, or a screen that came up. */
  type?: 'tap' | 'custom' | 'view'
  /** Epoch milliseconds. */
  time: number
  context?: object
}

/** The host of an address, with its port; empty for anything else. */
export const getOrigin = (url = ''): string => /\/\/([^/]*)/.exec(url)?.[1] ?? ''

const firstPartyHosts = [awsAppsyncGraphqlendpoint, customerServiceUrl, shopServiceUrl, shopUrl].map(
  getOrigin,
)

/** What a client of the monitoring service is set up with. The app's own reports need only who speaks, and the token. */
export const getDataDogConfig = () => ({
  clientToken: datadogClientToken,
  environment: datadogEnv,
  applicationId: datadogRumAppId,
  trackInteractions: true,
  trackResources: true,
  trackErrors: true,
  /** Requests to these count as the app's own. */
  firstPartyHosts,
  site: 'EU',
  nativeCrashReports: true,
  serviceName: 'Jix mobile app',
})

const { clientToken, environment, applicationId, serviceName } = getDataDogConfig()

/** Rides along on every message. The session ties one start of the app together: its logs, screens and user. */
const origin = {
  service: serviceName,
  application: applicationId,
  environment,
  session: Math.random().toString(36).slice(2),
}

/** Callers need not wait, nor catch: what can't be told to the monitoring service is lost. */
function send(message: Message): Promise<void> {
  const sent = report(monitoringUrl, { ...message, ...origin }, clientToken)
  sent.catch(() => undefined)
  return sent
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** Puts the device's local time in front: "05.03.2024, 14:07: text". */
function getLogMessageWithTimestamp(text: unknown): string {
  const now = new Date()
  const day = [twoDigits(now.getDate()), twoDigits(now.getMonth() + 1), now.getFullYear()].join('.')
  return `${day}, ${twoDigits(now.getHours())}:${twoDigits(now.getMinutes())}: ${text}`
}

export function logError(text: unknown, context?: object) {
  const name = getLogMessageWithTimestamp(text)
  void send({ kind: 'log', level: 'error', name, time: Date.now(), context })
}

/** An error that was thrown, with its own words. */
export function logException(message: string, source: string, stacktrace: string, context?: object) {
  const details = { ...context, source, stacktrace }
  void send({ kind: 'log', level: 'error', name: message, time: Date.now(), context: details })
}

type Info = { text: unknown; payload?: object; ddLogEnabled?: boolean }

/** Most info lines are there for who reads the code; only those with `ddLogEnabled` reach the service. */
export function logInfo({ text, payload, ddLogEnabled }: Info) {
  if (!ddLogEnabled) return
  const name = getLogMessageWithTimestamp(text)
  void send({ kind: 'log', level: 'info', name, time: Date.now(), context: payload })
}

/** The result fails when the service did not take the action. */
export function trackAction(
  name: string,
  context?: object,
  type: 'tap' | 'custom' = 'tap',
  time = Date.now(),
): Promise<void> {
  return send({ kind: 'action', name, type, time, context })
}

export function setMonitoringUser(id: string, email: string, name: string) {
  void send({ kind: 'user', name, time: Date.now(), context: { id, email, name } })
}

type Navigation = {
  getCurrentRoute(): { key: string; name: string } | undefined
  addListener(event: 'state', listener: () => void): () => void
}

/** Reports each screen that comes up, from the current one on. Gives the function that ends it. */
export function datadogStartViewTracking(navigation: Navigation): () => void {
  let shown: string | undefined
  const track = () => {
    const route = navigation.getCurrentRoute()
    if (!route || route.key === shown) return
    shown = route.key
    void send({ kind: 'action', type: 'view', name: route.name, time: Date.now() })
  }
  track()
  return navigation.addListener('state', track)
}

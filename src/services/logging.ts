import { createMonitoring, type MonitoringMessage } from '../platform/monitoring'
import { datadogClientToken, datadogEnv, datadogRumAppId, monitoringUrl } from './config'

const send = createMonitoring({
  url: monitoringUrl,
  key: datadogClientToken,
  origin: { service: 'Jix mobile app', application: datadogRumAppId, environment: datadogEnv },
})

/** What could not be told to the monitoring service is lost; nobody waits for it. */
function sendAndForget(message: MonitoringMessage) {
  send(message).catch(() => undefined)
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** Puts the device's local time in front: "05.03.2024, 14:07: text". */
export function getLogMessageWithTimestamp(text: unknown): string {
  const now = new Date()
  const day = [twoDigits(now.getDate()), twoDigits(now.getMonth() + 1), now.getFullYear()].join('.')
  return `${day}, ${twoDigits(now.getHours())}:${twoDigits(now.getMinutes())}: ${text}`
}

export function logError(text: unknown, context?: object) {
  const name = getLogMessageWithTimestamp(text)
  sendAndForget({ kind: 'log', level: 'error', name, time: Date.now(), context })
}

/** Most info lines are for reading the code; only those with `ddLogEnabled` reach the service. */
export function logInfo({
  text,
  payload,
  ddLogEnabled,
}: {
  text: unknown
  payload?: object
  ddLogEnabled?: boolean
}) {
  if (!ddLogEnabled) return
  const name = getLogMessageWithTimestamp(text)
  sendAndForget({ kind: 'log', level: 'info', name, time: Date.now(), context: payload })
}

/** The result fails when the service did not take the action; callers who don't care need not catch it. */
export function trackAction(
  name: string,
  context?: object,
  type: 'tap' | 'custom' = 'tap',
  time = Date.now(),
): Promise<void> {
  const sent = send({ kind: 'action', name, type, time, context })
  sent.catch(() => undefined)
  return sent
}

export function setMonitoringUser(id: string, email: string, name: string) {
  sendAndForget({ kind: 'user', name, time: Date.now(), context: { id, email, name } })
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
    sendAndForget({ kind: 'action', type: 'view', name: route.name, time: Date.now() })
  }
  track()
  return navigation.addListener('state', track)
}

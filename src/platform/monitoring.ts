import { postJson } from './postJson'

export type MonitoringMessage = {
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

const SECRET_FIELD = /password|token|authorization|secret|^body$/i

/** Secrets and request bodies stay on the device, whatever a caller puts into its context. */
function withoutSecrets(field: string, value: unknown) {
  if (SECRET_FIELD.test(field)) return undefined
  return value instanceof Error ? { name: value.name, message: value.message } : value
}

type Settings = {
  /** Without an address, sending succeeds and does nothing. */
  url: string | undefined
  key: string | undefined
  /** Names the build; rides along on every message. */
  origin: { service: string; application?: string; environment?: string }
}

export function createMonitoring({ url, key, origin }: Settings) {
  // Ties the messages of one start of the app together, so that a log can be read with its user and screens.
  const session = Math.random().toString(36).slice(2)

  return async (message: MonitoringMessage): Promise<void> => {
    if (url) await postJson(url, JSON.stringify({ ...message, ...origin, session }, withoutSecrets), key)
  }
}

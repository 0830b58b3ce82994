import { checkIfOffline } from './connection'
import { logError, trackAction } from './logging'
import { safeJsonParse } from './safeJsonParse'
import { registerSignOutStep } from './signIn'
import { Storage } from './storage'

/** How an update of a cart amount ended, told to the screen that made the change. */
export const SyncFlags = {
  /** The cart on the device differs from the server's. */
  NO_MATCH: 0,
  MATCH: 1,
  ERROR: 2,
  LIST_SORTING_SUCCESS: 3,
} as const
export type SyncFlags = (typeof SyncFlags)[keyof typeof SyncFlags]

export type MonitoringQueueEntry = { eventName: string; payload: object; requestTime: number }

type Inputs = {
  read(): string | null | undefined
  write(text: string): void
  isOffline(): Promise<boolean>
  send(entry: MonitoringQueueEntry): Promise<unknown>
}

const POLL_TIME = 400
/** In ticks of the poll time: a service that refuses, or that the network blocks, is asked less and less often. */
const LONGEST_PAUSE = 150
const MOST_WAITING = 1000

/** Keeps what people did until it could be sent: in order, over restarts, stamped with the time it happened. */
export function createMonitoringQueue({ read, write, isOffline, send }: Inputs) {
  // The list that is emptied at sign-out is left behind: whoever still works on it notices by its identity.
  let stored: MonitoringQueueEntry[] | undefined
  let running: MonitoringQueueEntry[] | undefined
  let poller: ReturnType<typeof setInterval> | undefined
  let pause = 0
  let ticksToRest = 0

  function entries() {
    if (!stored) {
      const found = safeJsonParse<MonitoringQueueEntry[]>(read() || '[]')
      stored = Array.isArray(found) ? found.filter(Boolean) : []
    }
    return stored
  }

  async function add(eventName: string, payload?: object) {
    const requestTime = Date.now()
    const queue = entries()
    try {
      const entry = { eventName, payload: { ...payload, isOffline: await isOffline() }, requestTime }
      if (queue !== stored || queue.length >= MOST_WAITING) return
      write(JSON.stringify([...queue, entry]))
      queue.push(entry)
    } catch (error) {
      logError(`Error in addToMonitoringQueue —> ${error}`)
    }
  }

  async function run() {
    const queue = entries()
    if (running === queue || queue.length === 0 || ticksToRest-- > 0) return
    running = queue
    try {
      if (await isOffline()) return
      const batch = [...queue]
      const kept: MonitoringQueueEntry[] = []
      for (const entry of batch) {
        if (queue !== stored) return
        try {
          await send(entry)
        } catch (error) {
          logError(`Failed to send monitoring event, ${error}`)
          kept.push(entry)
        }
      }
      if (queue !== stored) return
      queue.splice(0, batch.length, ...kept)
      write(JSON.stringify(queue))
      pause = kept.length > 0 ? Math.min(2 * pause + 1, LONGEST_PAUSE) : 0
      ticksToRest = pause
    } catch {
      // Whether there is a connection could not be found out: the next tick asks again.
    } finally {
      if (running === queue) running = undefined
    }
  }

  return {
    add,
    start() {
      poller ??= setInterval(run, POLL_TIME)
    },
    stop() {
      clearInterval(poller)
      poller = undefined
    },
    reset() {
      stored = []
      ticksToRest = 0
      write('[]')
    },
  }
}

const queue = createMonitoringQueue({
  read: () => Storage.getItem(Storage.Keys.MONITORING_QUEUE),
  write: text => Storage.setItem(Storage.Keys.MONITORING_QUEUE, text),
  isOffline: checkIfOffline,
  send: ({ eventName, payload, requestTime }) => trackAction(eventName, payload, 'custom', requestTime),
})

/** Returns at once; what is reported reaches the service in order, as soon as the device is online. */
export function addToMonitoringQueue(eventName: string, payload?: object) {
  void queue.add(eventName, payload)
}
export const startPollingOfflineQueue = queue.start
const stopPollingOfflineQueue = queue.stop
const resetOfflineState = queue.reset

registerSignOutStep('monitoring queue', () => {
  stopPollingOfflineQueue()
  resetOfflineState()
})

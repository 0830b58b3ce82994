import { readDevice, watchDevice } from './devicePort'
import type { NetworkState } from './networkState'

/** The browser's own connection counts as well as that of the phone which it plays. */
const toState = (isOnline: boolean): NetworkState => {
  const isConnected = isOnline && navigator.onLine
  return { isConnected, isInternetReachable: isConnected, type: isConnected ? 'wifi' : 'none' }
}

export const readNetwork = async (): Promise<NetworkState> => toState((await readDevice()).online)

/** Reports the present state first, then each change. */
export function watchNetwork(listener: (state: NetworkState) => void): () => void {
  const report = async () => listener(await readNetwork())
  const stop = watchDevice(report)
  addEventListener('online', report)
  addEventListener('offline', report)
  report()
  return () => {
    stop()
    removeEventListener('online', report)
    removeEventListener('offline', report)
  }
}

import { getDefaultStore, useAtomValue } from 'jotai'
import { useEffect } from 'react'
import { readNetwork, watchNetwork } from '../platform/network'
import type { NetworkState } from '../platform/networkState'
import { ATOM_IDS, atomWrapper } from './atoms'

export const ConnectionStatus = {
  CHECKING_CONNECTION: 'CHECKING_CONNECTION',
  HAS_INTERNET_CONNECTION: 'HAS_INTERNET_CONNECTION',
  NO_INTERNET_CONNECTION: 'NO_INTERNET_CONNECTION',
} as const
export type ConnectionStatus = (typeof ConnectionStatus)[keyof typeof ConnectionStatus]

export const connectionStatusAtom = atomWrapper<ConnectionStatus>(
  ConnectionStatus.CHECKING_CONNECTION,
  ATOM_IDS.CONNECTION,
)
const store = getDefaultStore()

export const connectionStatus = (): ConnectionStatus => store.get(connectionStatusAtom)

/** Called at once with each change, before any screen draws it. */
export const onConnectionChange = (listener: (status: ConnectionStatus) => void): (() => void) =>
  store.sub(connectionStatusAtom, () => listener(connectionStatus()))

/** A connection that flickers reports in bursts: handled once it rests, or after this long at the latest. */
const REST = 300
const LONGEST_BURST = 500

/** Follows the network until the function that it gives is called. */
export function netInfoEffect(): () => void {
  let newest: NetworkState | undefined
  let restTimer: ReturnType<typeof setTimeout> | undefined
  let burstTimer: ReturnType<typeof setTimeout> | undefined

  const stopTimers = () => {
    clearTimeout(restTimer)
    clearTimeout(burstTimer)
    burstTimer = undefined
  }
  const handle = () => {
    stopTimers()
    const { CHECKING_CONNECTION, HAS_INTERNET_CONNECTION, NO_INTERNET_CONNECTION } = ConnectionStatus
    // iPhones start so, and have found out after 15 s at the latest
    const isBeingFoundOut = newest?.isConnected && newest.isInternetReachable === null
    if (isBeingFoundOut && connectionStatus() === CHECKING_CONNECTION) return
    // later on, reachability that is not known counts as offline: screens must not promise what may fail
    const isOnline = newest?.isConnected && newest.isInternetReachable
    store.set(connectionStatusAtom, isOnline ? HAS_INTERNET_CONNECTION : NO_INTERNET_CONNECTION)
  }
  const stopWatching = watchNetwork(state => {
    newest = state
    clearTimeout(restTimer)
    restTimer = setTimeout(handle, REST)
    burstTimer ??= setTimeout(handle, LONGEST_BURST)
  })
  return () => {
    stopWatching()
    stopTimers()
  }
}

/** Mounted once, by the root. */
export function useNetInfoEffect() {
  useEffect(netInfoEffect, [])
}

export const useConnectionStatus = () => ({ connectionStatus: useAtomValue(connectionStatusAtom) })

export function useOfflineStatus() {
  return { isOffline: useAtomValue(connectionStatusAtom) === ConnectionStatus.NO_INTERNET_CONNECTION }
}

/** Asks the device now. Reachability that is not known yet counts as online here: what is queued may be tried. */
export async function checkIfOffline(): Promise<boolean> {
  const { isInternetReachable, type } = await readNetwork()
  return isInternetReachable === false || type === 'none'
}

import { readNetwork, watchNetwork } from '../platform/network'
import type { NetworkState } from '../platform/networkState'
import { checkIfOffline, connectionStatus, netInfoEffect, onConnectionChange } from './connection'

jest.mock('../platform/network', () => ({ watchNetwork: jest.fn(), readNetwork: jest.fn() }))

const state = (isConnected: boolean, isInternetReachable: boolean | null, type = 'wifi') => ({
  isConnected,
  isInternetReachable,
  type,
})
const [online, offline] = [state(true, true), state(false, false, 'none')]

let report: (state: NetworkState) => void
beforeEach(() => {
  jest.useFakeTimers()
  jest.mocked(watchNetwork).mockImplementation(listener => {
    report = listener
    return () => undefined
  })
})

test.each([
  // what is not known yet is offline for screens, but may be tried by queues
  { present: state(true, null), status: 'NO_INTERNET_CONNECTION', isOffline: false },
  { present: state(false, null), status: 'NO_INTERNET_CONNECTION', isOffline: false },
  { present: state(true, true, 'none'), status: 'HAS_INTERNET_CONNECTION', isOffline: true },
  { present: offline, status: 'NO_INTERNET_CONNECTION', isOffline: true },
  { present: online, status: 'HAS_INTERNET_CONNECTION', isOffline: false },
])('$present: $status', async expected => {
  const stop = netInfoEffect()
  jest.mocked(readNetwork).mockResolvedValue(expected.present)
  report(expected.present)
  jest.advanceTimersByTime(300)
  expect(connectionStatus()).toBe(expected.status)
  expect(await checkIfOffline()).toBe(expected.isOffline)
  stop()
})

test('a flickering connection is told when it rests, and every half second meanwhile', () => {
  const stop = netInfoEffect()
  report(online)
  jest.advanceTimersByTime(300)
  const changes: [number, string][] = []
  const begin = Date.now()
  const stopListening = onConnectionChange(status => changes.push([Date.now() - begin, status]))
  for (let count = 0; count < 7; count++) {
    report(count === 5 ? online : offline)
    jest.advanceTimersByTime(100)
  }
  report(online)
  jest.advanceTimersByTime(299)
  expect(changes).toEqual([[500, 'NO_INTERNET_CONNECTION']])
  jest.advanceTimersByTime(1)
  expect(changes.at(-1)).toEqual([1000, 'HAS_INTERNET_CONNECTION'])
  stopListening()
  stop()
})

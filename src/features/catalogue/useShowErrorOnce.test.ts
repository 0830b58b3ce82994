import { renderHook } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { act } from 'react'
import { showGenericError } from '@/components/snackbar/errorMessages'
import { ConnectionStatus, connectionStatusAtom } from '@/services/connection'
import { useShowErrorOnce } from './useShowErrorOnce'

jest.mock('@/components/snackbar/errorMessages')
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }))

const setOnline = (isOnline: boolean) =>
  act(() =>
    getDefaultStore().set(
      connectionStatusAtom,
      isOnline ? ConnectionStatus.HAS_INTERNET_CONNECTION : ConnectionStatus.NO_INTERNET_CONNECTION,
    ),
  )

/** What happens to the query: a failure with a status, a success or a new search, or another connection. */
type Step = number | 'success' | 'offline' | 'online'

test.each<[string, Step[], number]>([
  ['retries that fail in the same way', [502, 502, 502], 1],
  ['another status', [502, 500, 500], 2],
  ['an error after a success or in a new search', [502, 'success', 502], 2],
  ['an error from before the connection was lost', [502, 'offline', 'online'], 1],
  ['an error after the connection was lost', [502, 'offline', 'online', 502], 2],
  ['an expired token', [401], 0],
])('%s: %j', (_, steps, messages) => {
  jest.mocked(showGenericError).mockClear()
  setOnline(true)
  const { rerender } = renderHook(useShowErrorOnce, { initialProps: null as unknown })
  for (const step of steps) {
    if (step === 'offline' || step === 'online') setOnline(step === 'online')
    else rerender(step === 'success' ? null : { status: step })
  }
  expect(showGenericError).toHaveBeenCalledTimes(messages)
})

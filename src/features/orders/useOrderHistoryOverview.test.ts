import { renderHook } from '@testing-library/react'
import { showGenericError } from '@/components/snackbar/errorMessages'
import { useOrderHistoryContext } from './OrderHistoryContext'
import { useOrderHistoryOverview } from './useOrderHistoryOverview'

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => false }))
jest.mock('../../components/snackbar/errorMessages', () => ({ showGenericError: jest.fn() }))
jest.mock('../../services/useTrackScreen', () => ({ useTrackScreen: jest.fn() }))
jest.mock('./OrderHistoryContext', () => ({ useOrderHistoryContext: jest.fn() }))
jest.mock('./useRefetchOrdersOnFocus', () => ({ useRefetchOrdersOnFocus: jest.fn() }))

test('while the next page keeps failing, the user is told only when they reach the end of the list', () => {
  const orders = [{ id: 'order' }]
  const setQuery = (error: Error | null, more?: object) =>
    jest
      .mocked(useOrderHistoryContext)
      .mockReturnValue({ orders, error, didRefetchFail: false, fetchNextPage: jest.fn(), ...more } as never)
  setQuery(null)
  const { result, rerender } = renderHook(useOrderHistoryOverview)
  const countMessages = (...query: Parameters<typeof setQuery>) => {
    setQuery(...query)
    rerender()
    return jest.mocked(showGenericError).mock.calls.length
  }

  expect(countMessages(new Error(), { didRefetchFail: true })).toBe(0)
  expect([countMessages(new Error()), countMessages(new Error())]).toEqual([1, 1])
  // the app has refetched the orders, for example after the return to it
  expect([countMessages(null), countMessages(new Error())]).toEqual([1, 1])
  result.current.listProps.onEndReached()
  expect(countMessages(new Error())).toBe(2)

  // without orders, the user presses a button to try again
  const failToLoad = () => countMessages(new Error(), { orders: [] })
  expect([failToLoad(), failToLoad()]).toEqual([3, 4])
})

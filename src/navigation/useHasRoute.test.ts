import { act, renderHook } from '@testing-library/react'
import { NavigationWrapper } from './navigationRef'
import { Routes } from './routes'
import { useHasRoute } from './useHasRoute'

test('a way is offered once a navigator that knows the screen is there', () => {
  let state: object = { routeNames: [Routes.BOTTOM_TAB_NAVIGATION], routes: [{}] }
  let tell = () => undefined as unknown
  NavigationWrapper.setNavigationRef({
    getRootState: () => state,
    addListener: (_event: string, listener: typeof tell) => {
      tell = listener
      return () => undefined
    },
  } as never)
  const { result } = renderHook(() => useHasRoute(Routes.MERCHANT_SEARCH))
  expect(result.current).toBe(false)

  const accountStack = { routeNames: [Routes.MY_ACCOUNT, Routes.MERCHANT_SEARCH], routes: [{}] }
  state = { ...state, routes: [{ state: accountStack }] }
  act(() => void tell())
  expect(result.current).toBe(true)
})

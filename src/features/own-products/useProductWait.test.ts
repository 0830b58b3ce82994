import { act, renderHook } from '@testing-library/react'
import { hideOverlay } from '../../components/overlays/overlay'
import { startSession } from '../../services/session'
import { checkProduct } from './ownProductOperations'
import { deleted } from './productChanges'
import { useProductWait } from './useProductWait'

jest.mock('../../components/overlays/overlay')
jest.mock('../merchants/MerchantContext', () => ({ useMerchantContext: () => ({ customerDetails: {} }) }))
jest.mock('./ownProductOperations', () => ({ checkProduct: jest.fn(async () => undefined) }))

beforeEach(() => jest.useFakeTimers().clearAllMocks())
afterEach(() => jest.useRealTimers())

const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time))

test.each([
  ['while it waits takes its overlay along, and leads nowhere', 500, 0],
  ['after its wait leaves the overlay to others', 1000, 1],
])('a screen that goes %s', async (_, time, ends) => {
  const { result, unmount } = renderHook(useProductWait)
  const onEnd = jest.fn()
  result.current.waitInFront(deleted('own-1'), onEnd)
  await pass(time)
  unmount()
  await pass(5000)
  expect(hideOverlay).toHaveBeenCalledTimes(1)
  expect(onEnd).toHaveBeenCalledTimes(ends)
})

test('a wait that nobody watches ends with the session', async () => {
  renderHook(useProductWait).result.current.waitBehind(deleted('own-1'))
  startSession()
  await pass(5000)
  expect(checkProduct).not.toHaveBeenCalled()
})

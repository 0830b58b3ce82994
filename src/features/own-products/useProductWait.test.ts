import { act, renderHook } from '@testing-library/react'
import { hideOverlay, showOverlay } from '../../components/overlays/overlay'
import { cartQueryKeyFactory, shoppingListQueryKeyFactory } from '../../data/keys'
import { queryClient } from '../../data/queryClient'
import { startSession } from '../../services/session'
import { checkProduct } from './ownProductOperations'
import { created, deleted } from './productChanges'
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

const cartAndList = [cartQueryKeyFactory.cart('unit', 'shop'), shoppingListQueryKeyFactory.getItems('list')]
const readCartAndList = () => cartAndList.map(key => queryClient.setQueryData(key, {}))
const areOutdated = () => cartAndList.map(key => queryClient.getQueryState(key)?.isInvalidated)

test.each<[string, (unmount: () => void) => void]>([
  ['the person goes on', () => jest.mocked(showOverlay).mock.lastCall?.[0].closeModal?.()],
  ['the screen goes', unmount => unmount()],
  ['the checks run out', () => undefined],
])('when %s before the change shows, cart and lists are read again later', async (_, happen) => {
  const { result, unmount } = renderHook(useProductWait)
  result.current.waitInFront(created('own-1'), jest.fn())
  happen(unmount)
  readCartAndList()
  await pass(30_000)
  expect(areOutdated()).toEqual([true, true])
})

test('a wait that nobody watches ends with the session', async () => {
  renderHook(useProductWait).result.current.waitBehind(deleted('own-1'))
  startSession()
  readCartAndList()
  await pass(30_000)
  expect(checkProduct).not.toHaveBeenCalled()
  expect(areOutdated()).toEqual([false, false])
})

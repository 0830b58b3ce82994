import { act, renderHook } from '@testing-library/react'
import { hideOverlay, showOverlay } from '../../components/overlays/overlay'
import { GraphqlRefusal } from '../../data/askGraphql'
import { cartQueryKeyFactory, productKeys, shoppingListQueryKeyFactory } from '../../data/keys'
import { queryClient } from '../../data/queryClient'
import { startSession } from '../../services/session'
import { checkProduct } from './ownProductOperations'
import { created, deleted } from './productChanges'
import { tellFailure } from './productErrors'
import { useProductWait } from './useProductWait'

jest.mock('../../components/overlays/overlay')
jest.mock('../../services/logging')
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
const read = (keys: readonly (readonly unknown[])[]) => {
  for (const key of keys) queryClient.setQueryData(key, {})
}
const areOutdated = (keys: readonly (readonly unknown[])[]) =>
  keys.map(key => queryClient.getQueryState(key)?.isInvalidated)

test.each<[string, (unmount: () => void) => void]>([
  ['the person goes on', () => jest.mocked(showOverlay).mock.lastCall?.[0].closeModal?.()],
  ['the screen goes', unmount => unmount()],
  ['the checks run out', () => undefined],
])('when %s before the change shows, cart and lists are read again later', async (_, happen) => {
  const { result, unmount } = renderHook(useProductWait)
  result.current.waitInFront(created('own-1'), jest.fn())
  happen(unmount)
  read(cartAndList)
  await pass(30_000)
  expect(areOutdated(cartAndList)).toEqual([true, true])
})

test.each([
  [new TypeError('Failed to fetch'), true],
  [new GraphqlRefusal(['PRODUCT_NOT_FOUND'], {}), false],
])('after %p the catalogue is read again later, too: %p', async (error, isReadAgain) => {
  const all = [...cartAndList, productKeys.pagedSearches]
  tellFailure('', error)
  read(all)
  await pass(30_000)
  expect(areOutdated(all)).toEqual(all.map(() => isReadAgain))
})

test('a wait that nobody watches ends with the session', async () => {
  renderHook(useProductWait).result.current.waitBehind(deleted('own-1'))
  startSession()
  read(cartAndList)
  await pass(30_000)
  expect(checkProduct).not.toHaveBeenCalled()
  expect(areOutdated(cartAndList)).toEqual([false, false])
})

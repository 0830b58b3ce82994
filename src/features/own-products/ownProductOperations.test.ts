import { askGraphql, GraphqlRefusal } from '../../data/askGraphql'
import { cartQueryKeyFactory, productKeys, shoppingListQueryKeyFactory } from '../../data/keys'
import { queryClient } from '../../data/queryClient'
import { deleteUGCProduct } from './ownProductOperations'

jest.mock('../../data/askGraphql', () => ({
  ...jest.requireActual('../../data/askGraphql'),
  askGraphql: jest.fn(),
}))

const keys = [
  productKeys.pagedSearches,
  cartQueryKeyFactory.cart('unit', 'shop'),
  shoppingListQueryKeyFactory.getItems('list'),
]
const read = () => keys.map(key => queryClient.setQueryData<object>(key, {}))
const areOutdated = () => keys.map(key => queryClient.getQueryState(key)?.isInvalidated)

test.each([
  ['that may have been done has all products read anew, now and when the search has followed', true],
  ['that was refused leaves them as they are', false],
])('a change %s', async (_, isInDoubt) => {
  jest.useFakeTimers()
  const failure = isInDoubt ? new TypeError('Failed to fetch') : new GraphqlRefusal(['PRODUCT_NOT_FOUND'], {})
  jest.mocked(askGraphql).mockRejectedValue(failure)
  read()
  await expect(deleteUGCProduct('own-1')).rejects.toBe(failure)
  expect(areOutdated()).toEqual(keys.map(() => isInDoubt))
  read()
  jest.advanceTimersByTime(30_000)
  expect(areOutdated()).toEqual(keys.map(() => isInDoubt))
  jest.useRealTimers()
})

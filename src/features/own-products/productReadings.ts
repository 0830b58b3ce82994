import { cartQueryKeyFactory, productKeys, shoppingListQueryKeyFactory } from '../../data/keys'
import { queryClient } from '../../data/queryClient'
import { whenSettled } from '../../data/whenSettled'

const readAnew = (queryKey: readonly unknown[]) => void queryClient.invalidateQueries({ queryKey })

export function readCartsAndListsAnew() {
  for (const key of [cartQueryKeyFactory.baseKey, ...shoppingListQueryKeyFactory.baseKeys]) readAnew(key)
}

export const readSearchesAnew = () => readAnew(productKeys.pagedSearches)

/** The service may have taken a change though no answer came: who doesn't see it would make it again. */
export function readAllAfterDoubt() {
  const readAll = () => {
    readCartsAndListsAnew()
    readSearchesAnew()
  }
  readAll()
  whenSettled(readAll)
}

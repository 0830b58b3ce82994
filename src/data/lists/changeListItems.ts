import { currentSession } from '@/services/session'
import type { CancelableRequest } from '@/services/withTimeout'
import { statusOf } from '../queryClient'
import { shopService } from '../restClients'

/**
 * Sends a change of several list items. The service rejects it with 404 if another user has removed one of them.
 * Then it is sent again for those that are still on the list. It fails with 404 only if the list itself is gone.
 */
export function changeListItems<Item>(
  listId: string,
  items: readonly Item[],
  getId: (item: Item) => string,
  send: (items: readonly Item[]) => CancelableRequest<unknown>,
): CancelableRequest<void> {
  const session = currentSession()
  let isCanceled = false
  let request = send(items)
  const sendAgainIfIncomplete = async (error: unknown) => {
    if (statusOf(error) !== 404) throw error
    const listedIds = await fetchItemIds(listId)
    const listedItems = items.filter(item => listedIds.has(getId(item)))
    // with 404, a delayed removal would count as done
    if (listedItems.length === items.length) throw Object.assign(new Error(String(error)), { status: 409 })
    if (listedItems.length === 0 || isCanceled || session.ended) return
    request = changeListItems(listId, listedItems, getId, send)
    await request
  }
  const result = request.then(() => undefined, sendAgainIfIncomplete)
  // after a timeout, neither a request that hangs nor the next one may reach the service later than the retry
  const cancel = (reason?: Error) => {
    isCanceled = true
    request.cancel?.(reason)
  }
  return Object.assign(result, { cancel })
}

async function fetchItemIds(listId: string) {
  const { data } = await shopService.shoppingList.businessGetShoppingListItems(
    listId,
    { multiField: '' },
    undefined,
    undefined,
    undefined,
    { limit: 9999, offset: 0 },
  )
  return new Set(data.map(({ id }) => id))
}

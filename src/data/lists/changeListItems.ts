import type { CancelableRequest } from '@/services/withTimeout'
import { statusOf } from '../queryClient'
import { shopService } from '../restClients'

/**
 * Sends a change of several list items. The service rejects it with 404 if another user has removed one of them.
 * Then it is sent again for those that are still on the list.
 */
export function changeListItems<Item>(
  listId: string,
  items: readonly Item[],
  getId: (item: Item) => string,
  send: (items: readonly Item[]) => CancelableRequest<unknown>,
): CancelableRequest<void> {
  const request = send(items)
  const sendAgainIfIncomplete = async (error: unknown) => {
    if (statusOf(error) !== 404) throw error
    const listedIds = await fetchItemIds(listId)
    const listedItems = items.filter(item => listedIds.has(getId(item)))
    if (listedItems.length === items.length) throw error
    if (listedItems.length > 0) await changeListItems(listId, listedItems, getId, send)
  }
  const result = request.then(() => undefined, sendAgainIfIncomplete)
  // after a timeout, a request that hangs must not reach the service later than its retry
  return Object.assign(result, { cancel: () => request.cancel?.() })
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

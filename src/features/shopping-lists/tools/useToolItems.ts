import { useState } from 'react'
import { useFailureLog } from '../../../data/failureLog'
import type { ListItemWithProduct } from '../../../data/lists/listDocument'
import { useGetShoppingListItemsWithProducts } from '../../../data/shoppingListHooks'
import { stableEmptyArray } from '../../../utils/constants'
import { useActiveShoppingList } from '../activeShoppingList'
import { useShoppingListsContext } from '../ShoppingListsContext'

export type ToolItems = ReturnType<typeof useToolItems>

/**
 * All items of the active list, sorted as the list is unless another order is asked for. There are none before the
 * service has answered: what is stored may be old, or in the order of another tool.
 */
export function useToolItems({ sort, failureLog }: { sort?: string[]; failureLog: string }) {
  const list = useActiveShoppingList()
  const { listSorting } = useShoppingListsContext(['listSorting'])
  const { data, error, fetchStatus, isRefetching, refetch } = useGetShoppingListItemsWithProducts({
    shoppingListUuid: list.id,
    sort: sort ?? listSorting?.[list.id],
  })
  const [isAnswered, setIsAnswered] = useState(false)
  const isIdle = fetchStatus === 'idle'
  if (!isAnswered && isIdle && !error) setIsAnswered(true)

  useFailureLog(`${failureLog} `, error)

  const items: ListItemWithProduct[] = (isAnswered && data?.shoppingListItems) || stableEmptyArray
  return {
    list,
    items,
    isLoading: !isIdle && (!isAnswered || Boolean(error)),
    /** Nothing can be shown before the line is back. */
    waitsForLine: !isAnswered && fetchStatus === 'paused',
    isRefetching,
    isError: Boolean(error),
    /** Tells whether an answer came. */
    refetch: async () => (await refetch()).isSuccess,
  }
}

import type { Product } from '@brenvo/api-client'
import type { VariablesOf } from '../../data/changes'
import type { ServiceError } from '../../data/queryClient'
import { useAddShoppingListItem, useDeleteShoppingListItem } from '../../data/shoppingListHooks'
import { logError } from '../../services/logging'
import { getUuid } from '../../utils/getUuid'

// Every reader of a list sees these changes at once, with or without a line, and no longer when they have failed.
// The handlers run whenever the service answers: the screen may be long gone by then.

type Handlers<Variables> = {
  onSuccess?: (variables: Variables) => void
  onError?: (error: ServiceError, variables: Variables) => void
}
export type Addition = VariablesOf<'addShoppingListItem'>
export type Removal = VariablesOf<'deleteShoppingListItem'>

/** The item has its id from the start, so it can be removed before the service has heard of it. */
export const additionOf = (shoppingListId: string, directSku: string, productToAdd?: Product): Addition => ({
  shoppingListId,
  attributes: { directSku, plannedQuantity: 0, shoppingListItemId: getUuid() },
  productToAdd,
})

export function useAddShoppingListProductOffline({ onSuccess, onError }: Handlers<Addition> = {}) {
  const { mutate, mutateAsync, reset, error, isError, isPending } = useAddShoppingListItem({
    onSuccess: (_answer, addition) => onSuccess?.(addition),
    onError(error, addition) {
      logError(`Error occured when adding product to shopping list ${JSON.stringify(error.body)}`)
      onError?.(error, addition)
    },
  })
  const addShoppingListProduct = (listId: string, directSku: string, product?: Product) =>
    mutate(additionOf(listId, directSku, product))
  return [
    addShoppingListProduct,
    { error, isPending, isError, mutateAsync, resetAddShoppingListItem: reset },
  ] as const
}

export function useRemoveShoppingListItemOffline({ onSuccess, onError }: Handlers<Removal> = {}) {
  const { mutate, error, isError, isPending } = useDeleteShoppingListItem({
    onSuccess: (_answer, removal) => onSuccess?.(removal),
    onError(error, removal) {
      onError?.(error, removal)
      logError(`Error when updating Shopping List ${JSON.stringify(error)}`)
    },
  })
  const removeShoppingListItem = (removal: Removal) => mutate(removal)
  return [removeShoppingListItem, { error, isError, isRemoveItemPending: isPending }] as const
}

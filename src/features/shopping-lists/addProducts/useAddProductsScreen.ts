import type { Product } from '@brenvo/api-client'
import { useNavigation } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { useStableHandlers } from '../../../components/hooks/useStableHandlers'
import { showGenericError } from '../../../components/snackbar/errorMessages'
import { Routes } from '../../../navigation/routes'
import { useOfflineStatus } from '../../../services/connection'
import { logError } from '../../../services/logging'
import { ActionTypes, Synchronizer } from '../../../services/synchronizer'
import { useTrackScreen } from '../../../services/useTrackScreen'
import { useListedProducts } from './useListedProducts'
import { type Press, sumUpVisit } from './visit'

/** The list's side of the screen: what is on it, and what has become of it since the screen opened. */
export function useAddProductsScreen(listId: string) {
  const navigation = useNavigation()
  const { isOffline } = useOfflineStatus()
  const { query, listed, add, remove } = useListedProducts(listId)
  const { isFetching, refetch } = query
  const failure = !isFetching && !isOffline && query.error
  useTrackScreen({ screenName: Routes.SHOPPING_LIST_ADD_PRODUCTS_SCREEN })

  // what is stored may be old: it is the start only when there is no line to ask
  const [initial, setInitial] = useState<ReadonlySet<string>>()
  if (!initial && listed && !isFetching && !failure) setInitial(listed)
  const [presses, setPresses] = useState<Press[]>([])
  const note = (directSku: string, isAddition: boolean) =>
    setPresses(before => [...before, { directSku, isAddition }])
  const visit = initial && listed && sumUpVisit({ initial, listed, presses })

  useEffect(() => {
    if (!failure) return
    showGenericError()
    logError(`ShoppingListAddProductScreen -> useShoppingListItemsQuery.onError -> ${failure}`)
  }, [failure])
  const isOutOfReach = !listed && !isFetching && !failure
  useEffect(() => {
    if (isOutOfReach) logError('ShoppingListAddProductScreen -> shoppingLisItems is empty')
  }, [isOutOfReach])

  const rowHandlers = useStableHandlers({
    onToggle(product: Product, isAdded: boolean) {
      note(product.directSku, !isAdded)
      if (isAdded) remove(product.directSku)
      else add(product)
    },
    onOpen: ({ directSku }: Product, isAdded: boolean) =>
      navigation.navigate(Routes.PRODUCT_DETAILS_BOTTOM_SHEET, {
        directSku,
        fromAddProductsScreen: true,
        isAdded,
        listId,
        updateItemInProductModal: (added, removed, sku) => (added || removed) && note(sku, added),
      }),
  })

  return {
    listed,
    rowHandlers,
    isLoading: !initial && !failure,
    hasFailed: Boolean(failure),
    readList: () => void refetch(),
    /** Missing until the list is another one than before. */
    returnToList: visit?.isChanged
      ? () => {
          Synchronizer.getInstance().dispatch({
            type: ActionTypes.UPDATE_ADDED_REMOVED_PRODUCT_COUNT,
            payload: { counters: visit.counters, isSorted: true },
          })
          navigation.goBack()
        }
      : undefined,
  }
}

import { useIsFocused } from '@react-navigation/native'
import { keepPreviousData } from '@tanstack/react-query'
import { useEffect } from 'react'
import { useDebounce } from '../../../components/hooks/useDebounce'
import { showSnackbar } from '../../../components/snackbar/snackbar'
import { useBusinessSearchProducts } from '../../../data/productHooks'
import { ALWAYS_STALE } from '../../../data/queryClient'
import { logError } from '../../../services/logging'
import { useActiveShop } from '../../merchants/useActiveShop'
import { useFinalCategories, useUnappliedAPICompatibleFilters } from '../filterStore'
import { makeSearchFilter } from '../productSearch'

/** So long a person may choose on before the products are counted. */
const CHOOSING_PAUSE = 200

/** What the catalogue's term and category have to offer, and how much of it the choice so far would leave. */
export function useFilterSearches(searchTerm: string | undefined) {
  const { customerUuid, merchantBusinessUnitUuid, ...shop } = useActiveShop()
  const { finalCategories: category } = useFinalCategories()
  const chosen = useDebounce(useUnappliedAPICompatibleFilters().unappliedAPICompatibleFilters, CHOOSING_PAUSE)
  const enabled = useIsFocused()
  const filter = makeSearchFilter({ ...shop, searchTerm, category })
  const search = {
    customerUuid,
    merchantBusinessUnitUuid,
    options: { enabled, staleTime: ALWAYS_STALE, gcTime: 0, placeholderData: keepPreviousData },
  }
  const offer = useBusinessSearchProducts({ ...search, queryType: 'filters', filter })
  const count = useBusinessSearchProducts({
    ...search,
    queryType: 'filtersTotal',
    filter: { ...filter, ...chosen },
  })

  const error = count.error ?? offer.error
  useEffect(() => {
    if (!error) return
    logError(`Error in ShoppingFilterBottomSheet -> ${error.message}`)
    showSnackbar({ snackType: 'error', text: 'shoppingListAddProductsScreen.errorFiltersFetching' })
  }, [error])

  return {
    aggregations: offer.data?.aggregations,
    isLoading: offer.isLoading,
    hasFailed: offer.isError,
    retry() {
      void offer.refetch()
      if (count.isError) void count.refetch()
    },
    /** The last count stays until the next one is there. */
    total: count.data?.pageInfo.total ?? 0,
    isCounting: count.isFetching,
    waitsForLine: offer.isPaused || count.isPaused,
  }
}

import { useEffect } from 'react'
import { useDebounce } from '../../../components/hooks/useDebounce'
import { useGetMerchantsListToConnect } from '../../../data/customerHooks'
import { logError } from '../../../services/logging'

/** The merchants that a business can connect to, by what has been typed once the typing rests. */
export function useMerchantResults(customerId: string, text: string) {
  const search = useGetMerchantsListToConnect({ parentCustomerUuid: customerId, name: useDebounce(text) })
  const { data: merchants = [], error, fetchStatus, isFetchingNextPage } = search
  useEffect(() => {
    if (error) logError(`Error in MerchantSearchScreen -> ${JSON.stringify(error.body) ?? error.message}`)
  }, [error])
  // also while it waits for the line
  const isAsking = fetchStatus !== 'idle'

  return {
    merchants,
    isFetchingNextPage,
    overlay: {
      loading: isAsking && (search.isPending || search.isError),
      showRetry: search.isError,
      retry: () => void (search.isFetchNextPageError ? search.fetchNextPage() : search.refetch()),
    },
    onEndReached() {
      if (search.hasNextPage && !isAsking && !error) void search.fetchNextPage()
    },
  }
}

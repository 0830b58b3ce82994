import { useDebounce } from '../../../components/hooks/useDebounce'
import { useGetMerchantsListToConnect } from '../../../data/customerHooks'
import { useFailureLog } from '../../../data/failureLog'

/** The merchants that a business can connect to, by what has been typed once the typing rests. */
export function useMerchantResults(customerId: string, text: string) {
  const search = useGetMerchantsListToConnect({ parentCustomerUuid: customerId, name: useDebounce(text) })
  const { data: merchants = [], error, fetchStatus, isFetchingNextPage } = search
  useFailureLog('Error in MerchantSearchScreen -> ', error)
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

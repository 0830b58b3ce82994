import { useQuery } from '@tanstack/react-query'
import { customerKeyFactory } from './keys'
import { queryClient } from './queryClient'
import { customerService } from './restClients'

const customerList = {
  queryKey: customerKeyFactory.businessGetCustomerListWithMerchantConnections,
  queryFn: () => customerService.customer.businessGetCustomerListWithMerchantConnections(),
}
const TEN_MINUTES = 10 * 60 * 1000

/** The businesses that the person works for, with their merchants and the units that can be ordered for. */
export function useGetCustomerWithMerchantConnections({ enabled }: { enabled: boolean }) {
  return useQuery({
    ...customerList,
    enabled,
    staleTime: 0,
    refetchInterval: TEN_MINUTES,
    select: withActiveUnits,
  })
}

type Answer = Awaited<ReturnType<typeof customerList.queryFn>>

const withActiveUnits = ({ data }: Answer) =>
  data.filter(Boolean).map(customer => ({
    ...customer,
    attributes: {
      ...customer.attributes,
      merchantConnections: (customer.attributes.merchantConnections ?? []).map(connection => ({
        ...connection,
        customerBusinessUnits: (connection.customerBusinessUnits ?? []).filter(unit => unit.active),
      })),
    },
  }))

/** Asks the service anew, whatever the cache holds. */
export const fetchCustomerWithMerchantConnections = () =>
  queryClient.fetchQuery({ ...customerList, staleTime: 0 })

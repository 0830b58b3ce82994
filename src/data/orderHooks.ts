import { useInfiniteQuery, useQuery } from '@tanstack/react-query'
import { orderKey, orderQueryKeyFactory } from './keys'
import { paged, rowsOf } from './paging'
import { shopService } from './restClients'

type Orders = { customerBusinessUnitUuid?: string; sortBy: string[]; enabled: boolean }

/** What was ordered for a unit, page by page. */
export const useBusinessGetCustomerBusinessUnitOrders = ({
  customerBusinessUnitUuid = '',
  sortBy,
  enabled,
}: Orders) =>
  useInfiniteQuery({
    queryKey: orderQueryKeyFactory.businessGetCustomerBusinessUnitOrders({
      customerBusinessUnitUuid,
      sortBy,
    }),
    ...paged(10, page =>
      shopService.order.businessGetCustomerBusinessUnitOrders(customerBusinessUnitUuid, page, sortBy),
    ),
    enabled,
    staleTime: 0,
    gcTime: 0,
    select: rowsOf,
  })

/** An order with its rows. */
export const useGetOrderDetailByOrderId = ({ orderId = '' }: { orderId?: string }) =>
  useQuery({
    queryKey: orderKey(orderId),
    queryFn: () => shopService.order.businessGetOrderById(orderId),
    enabled: Boolean(orderId),
  })

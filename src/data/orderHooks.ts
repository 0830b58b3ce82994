import type { Page } from '@brenvo/api-client'
import { useInfiniteQuery, useQuery } from '@tanstack/react-query'
import { orderKey, orderQueryKeyFactory } from './keys'
import { paged, rowsOf } from './paging'
import { shopService } from './restClients'

type Orders = {
  customerBusinessUnitUuid?: string
  /** Keeps the orders of a caller apart from those of others; what is read follows from the scrolling. */
  page?: Page
  sortBy: string[]
  enabled: boolean
}

/** What was ordered for a unit, page by page. */
export const useBusinessGetCustomerBusinessUnitOrders = ({
  customerBusinessUnitUuid = '',
  page,
  sortBy,
  enabled,
}: Orders) =>
  useInfiniteQuery({
    queryKey: orderQueryKeyFactory.businessGetCustomerBusinessUnitOrders({
      customerBusinessUnitUuid,
      page,
      sortBy,
    }),
    ...paged(10, next =>
      shopService.order.businessGetCustomerBusinessUnitOrders(customerBusinessUnitUuid, next, sortBy),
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

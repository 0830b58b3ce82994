import type { Page, ProductFilter } from '@brenvo/api-client'
import { type PlaceholderDataFunction, useInfiniteQuery, useQuery } from '@tanstack/react-query'
import { type ProductSearchKind, productKeys } from './keys'
import { paged, rowsOf } from './paging'
import { shopService } from './restClients'

type Search = {
  /** The business as the merchant knows it. */
  customerUuid?: string
  merchantBusinessUnitUuid?: string
  /** yyyy-MM-dd. */
  deliveryDate?: string
  filter: Partial<ProductFilter>
  sort?: string[]
}

/** For whom and where is searched; without it there is nothing to find. */
const isComplete = ({ customerUuid, merchantBusinessUnitUuid, filter }: Search) =>
  Boolean(customerUuid && merchantBusinessUnitUuid && filter.customerBusinessUnitUuid && filter.merchantUuid)

const searchProducts = (search: Search, page: Page | undefined) =>
  shopService.product.businessSearchProducts(
    search.customerUuid ?? '',
    search.merchantBusinessUnitUuid ?? '',
    search.filter as ProductFilter,
    search.sort,
    page,
    search.deliveryDate,
  )
type Found = Awaited<ReturnType<typeof searchProducts>>

type SingleSearch = Search & {
  page?: Page
  queryType?: ProductSearchKind
  options?: {
    enabled: boolean
    staleTime?: number
    gcTime?: number
    placeholderData?: PlaceholderDataFunction<Found>
  }
}
const FIVE_MINUTES = 5 * 60 * 1000

/** One page of a search: to count, to offer filters, or to find a single product. */
export const useBusinessSearchProducts = ({ page, queryType, options, ...search }: SingleSearch) =>
  useQuery({
    queryKey: productKeys.oneShotSearch(
      queryType ?? 'totalAmount',
      search.customerUuid,
      search.merchantBusinessUnitUuid,
      search.filter,
    ),
    queryFn: () => searchProducts(search, page),
    staleTime: FIVE_MINUTES,
    ...options,
    enabled: Boolean(options?.enabled) && isComplete(search),
    select: ({ data, meta }) => ({
      products: data,
      pageInfo: { total: meta?.total ?? 0, offset: meta?.offset ?? 0, limit: meta?.limit ?? 0 },
      aggregations: meta?.aggregations,
    }),
  })

/** The catalogue, page by page. It is forgotten when no screen shows it. */
export function useBusinessSearchProductsInfinite(search: Search) {
  const queryKey = productKeys.pagedSearch(
    search.customerUuid,
    search.merchantBusinessUnitUuid,
    search.filter,
    search.sort,
    search.deliveryDate,
  )
  return useInfiniteQuery({
    queryKey,
    ...paged(25, page => searchProducts(search, page)),
    enabled: isComplete(search),
    gcTime: 0,
    retryOnMount: true,
    refetchOnMount: true,
    select: found => ({ products: rowsOf(found), attributes: found.pages.at(-1)?.meta, queryKey }),
  })
}

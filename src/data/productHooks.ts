import type { Page, ProductFilter } from '@brenvo/api-client'
import {
  infiniteQueryOptions,
  type PlaceholderDataFunction,
  useInfiniteQuery,
  useQuery,
} from '@tanstack/react-query'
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

/** Where and for which day is searched. */
const placeOf = ({ customerUuid, merchantBusinessUnitUuid, filter, deliveryDate }: Search) =>
  [customerUuid, merchantBusinessUnitUuid, filter.customerBusinessUnitUuid, deliveryDate].join()

/** A search of the catalogue, page by page. It is forgotten with the last screen that shows it. */
export const pagedProductSearch = (search: Search) =>
  infiniteQueryOptions({
    queryKey: productKeys.pagedSearch(
      search.customerUuid,
      search.merchantBusinessUnitUuid,
      search.filter,
      search.sort,
      search.deliveryDate,
    ),
    ...paged(25, (page, { signal }) => {
      const call = searchProducts(search, page)
      // on a slow line, what was typed before must not hold up what is typed now
      signal.addEventListener('abort', () => call.cancel())
      return call
    }),
    staleTime: 60_000,
    gcTime: 0,
    meta: { isOnlyTopKept: true, place: placeOf(search) },
  })

/** A long list is never read anew as a whole: its pages would follow one another for minutes. */
const isShort = ({ state: { data } }: { state: { data?: { pages: unknown[] } } }) =>
  !data || data.pages.length < 2

/** What was found before stays until a new search in the same place has its answer. */
export const useBusinessSearchProductsInfinite = (search: Search) =>
  useInfiniteQuery({
    ...pagedProductSearch(search),
    enabled: isComplete(search),
    retryOnMount: true,
    refetchOnMount: isShort,
    refetchOnReconnect: isShort,
    placeholderData: (found, query) => (query?.meta?.place === placeOf(search) ? found : undefined),
    select: selectHits,
  })

const selectHits = (found: { pages: Found[] }) => ({
  products: rowsOf(found),
  attributes: found.pages.at(-1)?.meta,
})

import type { Page, ProductFilter } from '@brenvo/api-client'
import {
  hashKey,
  type InfiniteData,
  infiniteQueryOptions,
  type PlaceholderDataFunction,
  type QueryKey,
  useInfiniteQuery,
  useQuery,
} from '@tanstack/react-query'
import { useOfflineStatus } from '../services/connection'
import { useOnForeground } from '../services/useOnForeground'
import { type ProductSearchKind, productKeys } from './keys'
import { paged, rowsOf } from './paging'
import { queryClient } from './queryClient'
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
    /** An entry of the caller's own. */
    queryKey?: QueryKey
    staleTime?: number
    gcTime?: number
    placeholderData?: PlaceholderDataFunction<Found>
  }
}
const MINUTE = 60_000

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
    staleTime: 5 * MINUTE,
    ...options,
    enabled: Boolean(options?.enabled) && isComplete(search),
    select: ({ data, meta }) => ({
      products: data,
      pageInfo: { total: meta?.total ?? 0, offset: meta?.offset ?? 0, limit: meta?.limit ?? 0 },
      aggregations: meta?.aggregations,
    }),
  })

/** A product as it was first read. */
export const useGetProduct = ({ directSku = '' }: { directSku?: string }) =>
  useQuery({
    queryKey: productKeys.product(directSku),
    queryFn: () => shopService.product.getProduct(directSku),
    enabled: Boolean(directSku),
    staleTime: Number.POSITIVE_INFINITY,
    networkMode: 'offlineFirst',
  })

/** Where and for which day is searched. */
const placeOf = ({ customerUuid, merchantBusinessUnitUuid, filter, deliveryDate }: Search) =>
  [customerUuid, merchantBusinessUnitUuid, filter.customerBusinessUnitUuid, deliveryDate].join()

/** Which products are asked for, in whatever order. An empty term asks for the same as none. */
const questionOf = ({ filter: { andCondition, ...filter } }: Search) =>
  hashKey([filter, andCondition?.multiField || undefined, andCondition?.category])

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
    staleTime: MINUTE,
    gcTime: 0,
    meta: { isOnlyTopKept: true, place: placeOf(search), question: questionOf(search) },
  })

/** Takes a product that is no more out of what was found. */
export function dropFromSearches(directSku: string) {
  const stays = (hit: NonNullable<Found['data']>[number]) => hit.attributes.data.directSku !== directSku
  queryClient.setQueriesData<InfiniteData<Found>>({ queryKey: productKeys.pagedSearches }, found =>
    // a search that is written to would pass for fresh
    !found || rowsOf(found).every(stays)
      ? undefined
      : { ...found, pages: found.pages.map(page => ({ ...page, data: page.data?.filter(stays) })) },
  )
}

/** A long list is never read anew as a whole: its pages would follow one another for minutes. */
const isShort = ({ state: { data } }: { state: { data?: { pages: unknown[] } } }) =>
  !data || data.pages.length < 2

/**
 * What was found before stays until a new search in the same place has its answer. Offline none is to come, and it would
 * pass for the answer: there it is shown for its own question only.
 */
export function useBusinessSearchProductsInfinite(search: Search) {
  const { isOffline } = useOfflineStatus()
  const query = useInfiniteQuery({
    ...pagedProductSearch(search),
    enabled: isComplete(search),
    retryOnMount: true,
    refetchOnMount: isShort,
    refetchOnReconnect: isShort,
    placeholderData(found, before) {
      const { place, question } = before?.meta ?? {}
      return place === placeOf(search) && (!isOffline || question === questionOf(search)) ? found : undefined
    },
    select: selectHits,
  })

  // Prices age while the app waits in memory. A long list starts anew for that, so it isn't asked after a short break.
  const isLong = Boolean(query.data?.attributes?.offset)
  useOnForeground(() => {
    if (!isComplete(search)) return
    const staleTime = isLong ? 30 * MINUTE : MINUTE
    queryClient.infiniteQuery({ ...pagedProductSearch(search), pages: 1, staleTime }).catch(() => undefined)
  })
  return query
}

const selectHits = (found: { pages: Found[] }) => ({
  products: rowsOf(found),
  attributes: found.pages.at(-1)?.meta,
})

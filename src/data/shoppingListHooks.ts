import type {
  Page,
  ShoppingListFilter,
  ShoppingListItemsDocument,
  ShoppingListsDocument,
} from '@brenvo/api-client'
import { type InfiniteData, useInfiniteQuery, useQuery } from '@tanstack/react-query'
import { changeHook } from './changeHook'
import { shoppingListMutationKeys, shoppingListQueryKeyFactory } from './keys'
import { paged, rowsOf } from './paging'
import { ALWAYS_STALE, queryClient } from './queryClient'
import { shopService } from './restClients'
import { type ChangeOptions, useChange } from './useChange'

const { shoppingList } = shopService

// — the lists of a unit

const lists = (customerBusinessUnitUuid: string) => ({
  queryKey: shoppingListQueryKeyFactory.getShoppingList(customerBusinessUnitUuid),
  queryFn: () => shoppingList.businessGetCustomerShoppingList(customerBusinessUnitUuid),
})

type Unit = { customerBusinessUnitUuid?: string; enabled: boolean }

/** Read once, then whenever somebody asks or the connection returns. */
export const useGetShoppingLists = ({ customerBusinessUnitUuid = '', enabled }: Unit) =>
  useQuery({
    ...lists(customerBusinessUnitUuid),
    enabled: enabled && Boolean(customerBusinessUnitUuid),
    staleTime: Number.POSITIVE_INFINITY,
    networkMode: 'offlineFirst',
  })

/** Asks the service now, whatever the cache and the connection say. */
export const fetchShoppingLists = (customerBusinessUnitUuid: string) =>
  queryClient.fetchQuery({
    ...lists(customerBusinessUnitUuid),
    staleTime: ALWAYS_STALE,
    networkMode: 'always',
  })

/** Shows another number of items on a list, before the service has counted them. */
export function updateShoppingListTotalNumber(
  customerBusinessUnitUuid: string,
  listId: string,
  numberOfItems: number,
) {
  const { queryKey } = lists(customerBusinessUnitUuid)
  const change = (list: ShoppingListsDocument['data'][number]) =>
    list.id === listId ? { ...list, attributes: { ...list.attributes, numberOfItems } } : list
  // lists that nobody has read yet stay unread: an empty document would pass for "there are none"
  queryClient.setQueryData<ShoppingListsDocument>(
    queryKey,
    cached => cached && { ...cached, data: cached.data.map(change) },
  )
}

// — the items of a list, page by page

/** In practice all items; only where prices depend on the day are the pages small. */
export const DEFAULT_LIMIT = 50_000
const LIMIT_WITH_DELIVERY_DATES = 25

type Items = {
  shoppingListUuid?: string
  filter?: ShoppingListFilter
  sort?: string[]
  /** yyyy-MM-dd. */
  deliveryDate?: string
  merchantHasDeliveryDates?: boolean
}

const readItems = ({ shoppingListUuid = '', filter, sort, deliveryDate }: Items, page: Page) =>
  shoppingList.businessGetShoppingListItems(shoppingListUuid, filter, ['products'], deliveryDate, sort, page)
const pageSizeOf = ({ merchantHasDeliveryDates }: Items) =>
  merchantHasDeliveryDates ? LIMIT_WITH_DELIVERY_DATES : DEFAULT_LIMIT

type ItemsReading = Items & { staleTime?: number; gcTime?: number; networkMode?: 'always' | 'online' }

/** A list has one entry, which holds what was read last, whatever the search and the order. */
export const useGetShoppingListItems = ({
  staleTime = Number.POSITIVE_INFINITY,
  gcTime,
  networkMode = 'always',
  ...items
}: ItemsReading) =>
  useInfiniteQuery({
    queryKey: shoppingListQueryKeyFactory.getItems(items.shoppingListUuid ?? ''),
    ...paged(pageSizeOf(items), page => readItems(items, page)),
    enabled: Boolean(items.shoppingListUuid),
    staleTime,
    gcTime,
    networkMode,
    refetchOnMount: 'always',
    select: flattenShoppingList,
  })

/** What a screen shows of the pages: items whose product is known. */
export const flattenShoppingList = (found: InfiniteData<ShoppingListItemsDocument, unknown>) => ({
  totalProducts: found.pages[0]?.meta?.total ?? 0,
  shoppingListItems: rowsOf(found).filter(item => item?.attributes.product),
})

/** Reads the list with another search, order or day. It takes the place of a reading that is still under way. */
export function fetchShoppingListItems(items: Items & { shoppingListUuid: string }) {
  const queryKey = shoppingListQueryKeyFactory.getItems(items.shoppingListUuid)
  void queryClient.cancelQueries({ queryKey, exact: true })
  return queryClient.fetchInfiniteQuery({
    queryKey,
    ...paged(pageSizeOf(items), (page, { signal }) => {
      const call = readItems(items, page)
      signal.addEventListener('abort', () => call.cancel())
      return call
    }),
    staleTime: ALWAYS_STALE,
  })
}

// — the items of a list at once, for screens that change many of them

type AllItems = Pick<Items, 'shoppingListUuid' | 'filter' | 'sort'> & { include?: string[]; page?: Page }

const allItems = ({ shoppingListUuid = '', filter, include, sort, page }: AllItems) => ({
  queryKey: shoppingListQueryKeyFactory.getItemsInAddProductToList(shoppingListUuid, include),
  queryFn: () =>
    shoppingList.businessGetShoppingListItems(
      shoppingListUuid,
      filter ?? { multiField: '' },
      include,
      undefined,
      sort ?? ['customSorting'],
      page ?? { limit: 9999, offset: 0 },
    ),
  enabled: Boolean(shoppingListUuid),
  staleTime: 0,
  refetchOnMount: 'always' as const,
})

const toItems = ({ data, meta }: ShoppingListItemsDocument) => ({
  totalProducts: meta?.total ?? 0,
  shoppingListItems: data.filter(Boolean),
  aggregations: meta?.aggregations,
})

export const useGetShoppingListItemsWithoutProducts = (items: AllItems) =>
  useQuery({ ...allItems(items), select: toItems })

export const useGetShoppingListItemsWithProducts = (items: AllItems) =>
  useQuery({ ...allItems({ include: ['products'], ...items }), select: toItemsWithProduct })

function toItemsWithProduct(document: ShoppingListItemsDocument) {
  const { shoppingListItems, ...rest } = toItems(document)
  return { ...rest, shoppingListItems: shoppingListItems.filter(({ attributes }) => attributes.product) }
}

/** Also reads the entries of more than is asked for: those that include something. */
export const refetchShoppingListItemsWithoutProducts = ({ include, shoppingListUuid }: ItemsEntry) =>
  queryClient.refetchQueries({
    queryKey: shoppingListQueryKeyFactory.getItemsInAddProductToList(shoppingListUuid, include),
  })
type ItemsEntry = { include?: string[]; shoppingListUuid: string }

export const isShoppingListSortParam = (sort: readonly string[]): boolean =>
  sort.some(field => ['customSorting', '-customSorting', 'name', '-name'].includes(field))

// — changes; what screens show of them before the service has answered is up to the callers

export const useCreateShoppingList = changeHook('createShoppingList')
export const useUpdateShoppingList = changeHook('updateShoppingList')
export const useDeleteShoppingList = changeHook('deleteShoppingList')
export const useAddShoppingListItem = changeHook('addShoppingListItem')
export const useDeleteShoppingListItem = changeHook('deleteShoppingListItem')
export const useBulkDeleteShoppingListItems = changeHook('deleteShoppingListItems')
export const useUpdateShoppingListItems = <Context>(
  shoppingListUuid: string,
  options?: ChangeOptions<'updateShoppingListItems', Context>,
) =>
  useChange('updateShoppingListItems', {
    mutationKey: shoppingListMutationKeys.businessBulkUpdateShoppingListItems(shoppingListUuid),
    ...options,
  })

import type { Page, ShoppingListFilter, ShoppingListsDocument } from '@brenvo/api-client'
import { type QueryKey, useInfiniteQuery, useQuery } from '@tanstack/react-query'
import { useEffectEvent, useLayoutEffect } from 'react'
import { changeHook } from './changeHook'
import { shoppingListMutationKeys, shoppingListQueryKeyFactory } from './keys'
import { changeList, countChange, countOpenRemovals, useOpenListChanges } from './lists/listChanges'
import {
  type ItemPage,
  type ItemPages,
  itemsOf,
  type ListItem,
  type ListItemWithProduct,
  showChanges,
  showChangesInPage,
  wholeOf,
} from './lists/listDocument'
import { paged } from './paging'
import { ALWAYS_STALE, changesSomething, queryClient } from './queryClient'
import { shopService } from './restClients'
import { type ChangeOptions, useChange } from './useChange'

// What these hooks read includes the changes of items that are still open (`lists/listChanges.ts`).

const { shoppingList } = shopService

// — the lists of a unit

const lists = (customerBusinessUnitUuid: string) => ({
  queryKey: shoppingListQueryKeyFactory.getShoppingList(customerBusinessUnitUuid),
  queryFn: () => shoppingList.businessGetCustomerShoppingList(customerBusinessUnitUuid),
})

type Unit = { customerBusinessUnitUuid?: string; enabled: boolean }

/** Read once, then whenever somebody asks or the connection returns. */
export function useGetShoppingLists({ customerBusinessUnitUuid = '', enabled }: Unit) {
  const open = useOpenListChanges()
  return useQuery({
    ...lists(customerBusinessUnitUuid),
    enabled: enabled && Boolean(customerBusinessUnitUuid),
    staleTime: Number.POSITIVE_INFINITY,
    networkMode: 'offlineFirst',
    select: answer => open.reduce(countChange, answer),
  })
}

/** Asks the service now, whatever the cache and the connection say. An answer that is under way may be too old. */
export function fetchShoppingLists(customerBusinessUnitUuid: string) {
  const reading = lists(customerBusinessUnitUuid)
  void queryClient.cancelQueries({ queryKey: reading.queryKey })
  return queryClient.fetchQuery({ ...reading, staleTime: ALWAYS_STALE, networkMode: 'always' })
}

/** As far as is known. */
export const hasShoppingList = (customerBusinessUnitUuid: string, listId: string): boolean => {
  const { queryKey } = lists(customerBusinessUnitUuid)
  const known = queryClient.getQueryData<ShoppingListsDocument>(queryKey)
  return known?.data.some(({ id }) => id === listId) ?? false
}

/** Shows another number of items on a list, before the service has counted them. */
export function updateShoppingListTotalNumber(
  customerBusinessUnitUuid: string,
  listId: string,
  numberOfItems: number,
) {
  const { queryKey } = lists(customerBusinessUnitUuid)
  // lists that nobody has read yet stay unread: an empty document would pass for "there are none"
  queryClient.setQueryData<ShoppingListsDocument>(
    queryKey,
    cached => cached && changeList(cached, listId, () => ({ numberOfItems })),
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
  /** Reads just these items. */
  page?: Partial<Page>
}

const useOpenChangesOf = (shoppingListUuid: string | undefined) =>
  useOpenListChanges().filter(({ listId }) => listId === shoppingListUuid)

/** A reading of the whole list that isn't `abortable` goes on when its screen closes, for the next visit. */
function pagedItems(
  { shoppingListUuid = '', filter, sort, deliveryDate, merchantHasDeliveryDates, page: onlyPage }: Items,
  queryKey: QueryKey = shoppingListQueryKeyFactory.getItems(shoppingListUuid),
  { abortable = false } = {},
) {
  const isNarrowed = Boolean(filter?.multiField || filter?.quickFilterCategory?.length || onlyPage)
  const pageSize = merchantHasDeliveryDates ? LIMIT_WITH_DELIVERY_DATES : DEFAULT_LIMIT
  return {
    queryKey,
    ...paged(pageSize, async (page, run): Promise<ItemPage> => {
      const call = shoppingList.businessGetShoppingListItems(
        shoppingListUuid,
        filter,
        ['products'],
        deliveryDate,
        sort,
        onlyPage ? { limit: 0, offset: 0, ...onlyPage } : beginEarlier(page, shoppingListUuid),
      )
      if (abortable || isNarrowed) run.signal.addEventListener('abort', () => call.cancel())
      const answer = await call
      if (!isNarrowed || page.offset !== 0) return answer
      return { ...answer, narrowed: { whole: wholeOf(queryClient.getQueryData(queryKey)) } }
    }),
  }
}

/** The service may have done a removal that is still open, and moved up the items behind it. */
const beginEarlier = ({ limit, offset }: Page, listId: string): Page => ({
  limit,
  offset: Math.max(0, offset - countOpenRemovals(listId)),
})

type ItemsReading = Items & {
  staleTime?: number
  gcTime?: number
  networkMode?: 'always' | 'online'
  /** Gives what is known of the whole list, also while the entry holds the answer to a search. */
  isWholeWanted?: boolean
}

/** A list has one entry, which holds what was read last, whatever the search and the order. */
export function useGetShoppingListItems({
  staleTime,
  gcTime,
  networkMode = 'always',
  isWholeWanted,
  ...items
}: ItemsReading) {
  const open = useOpenChangesOf(items.shoppingListUuid)
  return useInfiniteQuery({
    ...pagedItems(items),
    enabled: Boolean(items.shoppingListUuid),
    staleTime: staleTime ?? Number.POSITIVE_INFINITY,
    gcTime,
    networkMode,
    refetchOnMount: 'always',
    retryOnMount: true,
    select: found => flattenShoppingList(showChanges((isWholeWanted && wholeOf(found)) || found, open)),
  })
}

const hasProduct = (item: ListItem | undefined): item is ListItemWithProduct =>
  Boolean(item?.attributes.product)

/** What a screen shows of the pages: items whose product is known. */
export const flattenShoppingList = (found: ItemPages) => ({
  totalProducts: found.pages[0]?.meta?.total ?? 0,
  shoppingListItems: itemsOf(found).filter(hasProduct),
  /** They answer a search or a filter. */
  isNarrowed: found.pages[0]?.narrowed !== undefined,
})

type ItemsToFetch = Omit<Items, 'page'> & {
  shoppingListUuid: string
  /** Of an entry of the caller's own. */
  queryKey?: QueryKey
}

/** Reads the list with another search, order or day. It takes the place of a reading that is still under way. */
export function fetchShoppingListItems({ queryKey, ...items }: ItemsToFetch) {
  const reading = pagedItems(items, queryKey, { abortable: true })
  void queryClient.cancelQueries({ queryKey: reading.queryKey, exact: true })
  return queryClient.fetchInfiniteQuery({ ...reading, staleTime: ALWAYS_STALE })
}

export const cancelShoppingListItems = (shoppingListUuid: string) =>
  queryClient.cancelQueries({ queryKey: shoppingListQueryKeyFactory.getItems(shoppingListUuid), exact: true })

/** When a list's screen closes: what a search has found gives way to the whole list, whose number the lists take. */
export function restoreWholeShoppingList(customerBusinessUnitUuid: string, listId: string) {
  const queryKey = shoppingListQueryKeyFactory.getItems(listId)
  const { data, dataUpdatedAt: updatedAt = 0 } = queryClient.getQueryState<ItemPages>(queryKey) ?? {}
  const whole = wholeOf(data)
  if (!whole) return data && queryClient.removeQueries({ queryKey })
  if (whole !== data) queryClient.setQueryData(queryKey, whole, { updatedAt })
  const total = whole.pages[0]?.meta?.total
  const countedAt = queryClient.getQueryState(lists(customerBusinessUnitUuid).queryKey)?.dataUpdatedAt ?? 0
  // the lists know better if they were read later, and an open change may be in the number already
  if (
    total !== undefined &&
    updatedAt >= countedAt &&
    !queryClient.isMutating({ predicate: changesSomething })
  )
    updateShoppingListTotalNumber(customerBusinessUnitUuid, listId, total)
}

// — the items of a list at once, for screens that change many of them

const DEFAULT_FILTER: ShoppingListFilter = { multiField: '' }
const DEFAULT_PAGE: Page = { limit: 9999, offset: 0 }
const DEFAULT_SORT = ['customSorting']

type AllItems = Pick<Items, 'shoppingListUuid' | 'filter' | 'sort'> & { include?: string[]; page?: Page }

const allItems = ({ shoppingListUuid = '', filter, include, sort, page }: AllItems) => ({
  queryKey: shoppingListQueryKeyFactory.getItemsInAddProductToList(shoppingListUuid, include),
  queryFn: () =>
    shoppingList.businessGetShoppingListItems(
      shoppingListUuid,
      filter ?? DEFAULT_FILTER,
      include,
      undefined,
      sort ?? DEFAULT_SORT,
      page ?? DEFAULT_PAGE,
    ),
  enabled: Boolean(shoppingListUuid),
  staleTime: 0,
  refetchOnMount: 'always' as const,
  retryOnMount: true,
})

const toItems = ({ data, meta }: ItemPage) => ({
  totalProducts: meta?.total ?? 0,
  shoppingListItems: data.filter(Boolean),
  aggregations: meta?.aggregations,
})

function toItemsWithProduct(page: ItemPage) {
  return { ...toItems(page), shoppingListItems: page.data.filter(hasProduct) }
}

function useAllItems<Selected>(items: AllItems, select: (page: ItemPage) => Selected) {
  const open = useOpenChangesOf(items.shoppingListUuid)
  return useQuery({ ...allItems(items), select: page => select(showChangesInPage(page, open)) })
}

export const useGetShoppingListItemsWithoutProducts = (items: AllItems) => useAllItems(items, toItems)

export function useGetShoppingListItemsWithProducts({
  shoppingListUuid = '',
  include = WITH_PRODUCTS,
  ...items
}: AllItems) {
  // a reading that is under way would stand in for this screen's own, though it may ask for another order
  const stopOthers = useEffectEvent((list: string) => {
    const queryKey = shoppingListQueryKeyFactory.getItemsInAddProductToList(list, include)
    void queryClient.cancelQueries({ queryKey })
  })
  useLayoutEffect(() => stopOthers(shoppingListUuid), [shoppingListUuid])
  return useAllItems({ ...items, shoppingListUuid, include }, toItemsWithProduct)
}
const WITH_PRODUCTS = ['products']

/** Also reads the entries of more than is asked for: those that include something. */
export const refetchShoppingListItemsWithoutProducts = ({ include, shoppingListUuid }: ItemsEntry) =>
  queryClient.refetchQueries({
    queryKey: shoppingListQueryKeyFactory.getItemsInAddProductToList(shoppingListUuid, include),
    // of a copy from the last run only its screen knows how to read it
    predicate: ({ options }) => Boolean(options.queryFn),
  })
type ItemsEntry = { include?: string[]; shoppingListUuid: string }

export const isShoppingListSortParam = (sort: readonly string[]): boolean =>
  sort.some(field => ['customSorting', '-customSorting', 'name', '-name'].includes(field))

// — changes; no caller has to write them into the cache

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

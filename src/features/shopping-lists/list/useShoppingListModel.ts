import type { ShoppingListFilter } from '@brenvo/api-client'
import { isCancelledError, onlineManager } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useFailureLog } from '../../../data/failureLog'
import {
  cancelShoppingListItems,
  fetchShoppingListItems,
  restoreWholeShoppingList,
  useGetShoppingListItems,
} from '../../../data/shoppingListHooks'
import { stableEmptyArray } from '../../../utils/constants'
import { formatDate } from '../../../utils/formatDate'
import { findByName } from './findByName'

type List = {
  listId: string
  customerBusinessUnitUuid: string
  merchantHasDeliveryDates: boolean
  sort: string[] | undefined
  /** yyyy-MM-dd. */
  deliveryDate: string | undefined
}
type Question = Pick<List, 'sort' | 'deliveryDate'> & { text: string; categories: string[] }

/** So long a person may tap further chips before the service is asked. */
const CHIP_PAUSE = 700

/**
 * The items of a list, as far as they fit what is searched for. Typing asks nothing; a search is answered by the
 * service, or without a line from what is known of the whole list.
 */
export function useShoppingListModel({ listId, customerBusinessUnitUuid, ...reading }: List) {
  const { sort, deliveryDate, merchantHasDeliveryDates } = reading
  const [text, setText] = useState('')
  const [committedText, setCommittedText] = useState('')
  const [categories, setCategories] = useState<string[]>([])
  /** What was asked last. Further pages, and the reading when the line returns, go on with it. */
  const [filter, setFilter] = useState<ShoppingListFilter>({ multiField: '' })
  const [runningSearches, setRunningSearches] = useState(0)
  /** Holds until the next answer. */
  const [offlineSearch, setOfflineSearch] = useState<{ text: string; answerAt: number }>()

  const query = useGetShoppingListItems({
    shoppingListUuid: listId,
    filter,
    ...reading,
    isWholeWanted: Boolean(offlineSearch),
  })
  const { data, error, dataUpdatedAt } = query
  if (offlineSearch && offlineSearch.answerAt !== dataUpdatedAt) setOfflineSearch(undefined)
  const known = data?.shoppingListItems ?? stableEmptyArray
  const matches = offlineSearch?.text
    ? findByName(known, offlineSearch.text, item => item.attributes.product.name)
    : undefined
  const items = matches ?? known

  const visit = useRef<{ isOpen: boolean; day?: string; chipTimer?: ReturnType<typeof setTimeout> }>({
    isOpen: true,
    day: deliveryDate,
  })
  const dropWaitingChips = () => clearTimeout(visit.current.chipTimer)

  function note(news: Partial<Question>) {
    const question = { text, categories, sort, deliveryDate, ...news }
    const quickFilterCategory = question.categories.length > 0 ? question.categories : undefined
    const asked = { multiField: question.text, quickFilterCategory }
    dropWaitingChips()
    setFilter(asked)
    return { filter: asked, sort: question.sort, deliveryDate: question.deliveryDate }
  }

  /** Reads the list anew. Gives the failure, if there was one; giving way to a newer question is none. */
  async function read(news: Partial<Question> = {}): Promise<unknown> {
    // a search that nobody sees would stay behind
    if (!listId || !visit.current.isOpen) return undefined
    return fetchShoppingListItems({ shoppingListUuid: listId, merchantHasDeliveryDates, ...note(news) }).then(
      () => undefined,
      failure => (isCancelledError(failure) ? undefined : failure),
    )
  }

  /** The same, for an answer that is looked at from its top. */
  async function search(news: Partial<Question>) {
    setRunningSearches(count => count + 1)
    await read(news)
    setRunningSearches(count => count - 1)
  }

  /** Tells whether the service was asked. */
  function searchFor(term: string): boolean {
    setCommittedText(term)
    if (onlineManager.isOnline()) {
      void search({ text: term })
      return true
    }
    void cancelShoppingListItems(listId)
    note({ text: term })
    setOfflineSearch({ text: term, answerAt: dataUpdatedAt })
    return false
  }

  function readForDay(day: string | undefined) {
    visit.current.day = day
    return read({ deliveryDate: day })
  }

  // the day may be chosen in another tab, and prices depend on it
  const followDay = useEffectEvent(readForDay)
  useEffect(() => {
    if (deliveryDate !== visit.current.day) void followDay(deliveryDate)
  }, [deliveryDate])

  useEffect(() => {
    const current = visit.current
    current.isOpen = true
    return () => {
      current.isOpen = false
      clearTimeout(current.chipTimer)
      restoreWholeShoppingList(customerBusinessUnitUuid, listId)
    }
  }, [customerBusinessUnitUuid, listId])

  useFailureLog('Error when fetching shopping list items -> ', error)

  const canReadOn = query.hasNextPage && !query.isFetching && !error && !offlineSearch && items.length > 0
  return {
    items,
    total: matches?.length ?? data?.totalProducts ?? 0,
    /** Nothing can be shown yet. */
    isLoading: Boolean(listId) && query.isPending,
    isKnown: data !== undefined,
    /** What is shown answers a search or a filter. */
    isNarrowed: Boolean(matches || data?.isNarrowed),
    isError: query.isError,
    isSearching: runningSearches > 0,
    isRefetching: query.isRefetching,
    isFetchingNextPage: query.isFetchingNextPage,
    fetchNextPage: () => void (canReadOn && query.fetchNextPage()),
    /** What was found on the device, if that is what is shown. */
    offlineSearchText: offlineSearch?.text,

    text,
    type(typed: string) {
      dropWaitingChips()
      setText(typed)
    },
    submitSearch: () => searchFor(text),
    cancelSearch() {
      setText('')
      searchFor('')
    },
    categories,
    chooseCategories(chosen: string[]) {
      setCategories(chosen)
      dropWaitingChips()
      void cancelShoppingListItems(listId)
      const question = { categories: chosen, deliveryDate: deliveryDate ?? formatDate() }
      visit.current.chipTimer = setTimeout(() => void search(question), CHIP_PAUSE)
    },
    read: () => read(),
    readForDay,
    /** Shows all categories again; in another order the list is shown from its top. */
    readAfterChange(newSort: string[] | undefined = undefined) {
      setCategories([])
      const question = { text: committedText, categories: [], sort: newSort ?? sort }
      void (String(question.sort) === String(sort) ? read(question) : search(question))
    },
  }
}

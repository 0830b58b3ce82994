import { useState } from 'react'
import type { ListItemWithProduct } from '../../../data/lists/listDocument'
import { useUpdateShoppingListItems } from '../../../data/shoppingListHooks'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import { ActionTypes } from '../../../services/synchronizer'
import { useShoppingListsContext } from '../ShoppingListsContext'
import { DraggableItems } from './DraggableItems'
import { arrange, isSameOrder, prepareShoppingListItemsForUpdate } from './edits'
import { ListToolFrame } from './ListToolFrame'
import { useToolItems } from './useToolItems'

const OWN_SORTING = ['customSorting']

/** Gives the list an order of its own: that of the shelves, as a rule. */
export function SortShoppingListScreen() {
  const { i18n } = useAppTranslations(['i18n'])
  const { setListSorting } = useShoppingListsContext(['setListSorting'])
  const reading = useToolItems({
    sort: OWN_SORTING,
    failureLog: 'Error occured when fetching shopping list items in SortShoppingListScreen',
  })
  const { list, items } = reading
  const { mutateAsync } = useUpdateShoppingListItems(list.id)
  const [order, setOrder] = useState<string[]>()
  const arranged = arrange(items, order)
  const rearrange = (moved: ListItemWithProduct[]) =>
    setOrder(isSameOrder(moved, items) ? undefined : moved.map(({ id }) => id))

  async function send() {
    const updatedShoppingListItems = prepareShoppingListItemsForUpdate(arranged)
    await mutateAsync({ shoppingListId: list.id, updatedShoppingListItems })
    // the list's screen may be gone by now
    setListSorting(list.id, OWN_SORTING)
  }

  return (
    <ListToolFrame
      reading={reading}
      explanation={i18n.t('sortShoppingListScreen.explanation')}
      isChanged={!isSameOrder(arranged, items)}
      question={{
        title: 'sortShoppingListScreen.confirmBack.title',
        message: 'sortShoppingListScreen.confirmBack.body',
      }}
      action={i18n.t('global.finished')}
      send={send}
      news={{ type: ActionTypes.SHOPPING_LIST_SORTED, orderBy: OWN_SORTING }}
      failureLog={error =>
        `SortShoppingListScreen.useUpdateShoppingListItems.onError -> Error when sorting shopping list ${JSON.stringify(error)}`
      }
      offersRetry
      // an answer would move the rows under the finger
      isBusy={reading.isRefetching}
    >
      <DraggableItems items={arranged} onChange={rearrange} />
    </ListToolFrame>
  )
}

import type { TextKey } from '../../i18n/texts/german'
import { ActionTypes, Synchronizer } from '../../services/synchronizer'
import { activeShoppingListRef } from './activeShoppingList'

const successTexts = {
  [ActionTypes.SHOPPING_LIST_SORTED]: 'sortShoppingListScreen.submitSuccess',
  [ActionTypes.SHOPPING_LIST_QUANTITY_ADJUSTED]: 'shoppingListScreen.stockAdjusted',
  [ActionTypes.SHOPPING_LIST_ITEMS_DELETED]: 'multiDeleteShoppingListScreen.submitSuccess',
} satisfies Record<string, TextKey>

/** Without `orderBy` the list stays sorted as it is. */
export type ListNews = { type: keyof typeof successTexts; orderBy?: string[] }

/** Tells the list's screen what has changed. It may show another list by now, which is left alone. */
export function announce(listId: string, { type, orderBy }: ListNews) {
  if (activeShoppingListRef.current.id !== listId) return
  Synchronizer.getInstance().dispatch({
    type,
    payload: { refreshOptions: { orderBy }, snackbarProps: { text: successTexts[type] } },
  })
}

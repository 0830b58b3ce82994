import { AnalyticsCore } from '@brenvo/analytics'
import { useFocusEffect } from '@react-navigation/native'
import { onlineManager } from '@tanstack/react-query'
import { useStableHandlers } from '../../../components/hooks/useStableHandlers'
import { showSnackbar } from '../../../components/snackbar/snackbar'
import { markCartAsOutdated } from '../../../data/cart/cartUpdates'
import { refetchShoppingListItemsWithoutProducts } from '../../../data/shoppingListHooks'
import type { TextKey } from '../../../i18n/texts/german'
import { translate } from '../../../i18n/translate'
import { Routes } from '../../../navigation/routes'
import { logError } from '../../../services/logging'
import { monitoringEvents } from '../../../services/monitoringEvents'
import { addToMonitoringQueue } from '../../../services/monitoringQueue'
import { ActionTypes, type ListChangeNews } from '../../../services/synchronizer'
import { useAction } from '../../../services/useAction'
import { useTrackScreen } from '../../../services/useTrackScreen'
import type { DeliveryDate } from '../../../utils/deliveryDates'
import { formatDate } from '../../../utils/formatDate'
import { useDeliveryDateContext } from '../../cart/DeliveryDateContext'
import { usePriceServiceCheck } from '../../cart/usePriceServiceCheck'
import { useSearchTracking } from '../../catalogue/useSearchTracking'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { useActiveShop } from '../../merchants/useActiveShop'
import type { ActiveShoppingList } from '../activeShoppingList'
import { useRemoveShoppingListItemOffline } from '../listItemHooks'
import { useShoppingListsContext } from '../ShoppingListsContext'
import { AGGREGATIONS } from './ShoppingListQuickFilters'
import { useShoppingListModel } from './useShoppingListModel'

const reportEntry = () => addToMonitoringQueue(monitoringEvents.shoppingListScreen.entered_screen)
const showUnexpectedError = () => showSnackbar({ snackType: 'error', text: 'global.unexpectedError' })

export function useShoppingListScreen({ id: listId, name }: ActiveShoppingList) {
  const shop = useActiveShop()
  const { merchantHasDeliveryDates } = useMerchantContext(['merchantHasDeliveryDates'])
  const days = useDeliveryDateContext(['deliveryDate', 'hasDeliveryDatesError', 'refetchDeliveryDates'])
  const { listSorting, setListSorting } = useShoppingListsContext(['listSorting', 'setListSorting'])
  const model = useShoppingListModel({
    listId,
    customerBusinessUnitUuid: shop.customerBusinessUnitUuid,
    merchantHasDeliveryDates,
    sort: listSorting?.[listId],
    deliveryDate: days.deliveryDate && formatDate(days.deliveryDate.date),
  })
  usePriceServiceCheck(Routes.SHOPPING_LIST_SCREEN, model.items)

  useFocusEffect(reportEntry)
  useTrackScreen({
    screenName: Routes.SHOPPING_LIST_SCREEN,
    params: [AnalyticsCore.Events.viewShoppingList, { 'Shopping List Name': name }],
  })
  const { trackSubmit } = useSearchTracking({
    searchTerm: model.text,
    category: '',
    total: model.total,
    isBusy: model.isLoading || model.isSearching,
    isError: model.isError,
  })

  const showChange = (sort?: string[]) => {
    model.readAfterChange(sort)
    void refetchShoppingListItemsWithoutProducts({ shoppingListUuid: listId })
  }
  const onItemsAdjusted = ({ refreshOptions: { orderBy }, snackbarProps }: ListChangeNews) => {
    if (orderBy) setListSorting(listId, orderBy)
    showChange(orderBy)
    showSnackbar({ snackType: 'success', text: snackbarProps.text as TextKey })
  }
  useAction(ActionTypes.SHOPPING_LIST_SORTED, onItemsAdjusted)
  useAction(ActionTypes.SHOPPING_LIST_QUANTITY_ADJUSTED, onItemsAdjusted)
  useAction(ActionTypes.SHOPPING_LIST_ITEMS_DELETED, onItemsAdjusted)
  useAction(ActionTypes.UPDATE_ADDED_REMOVED_PRODUCT_COUNT, ({ counters: { added, removed } }) => {
    const news = [
      added > 0 && translate('shoppingListScreen.itemsAdded', { added }),
      removed > 0 && translate('shoppingListScreen.itemsRemoved', { removed }),
    ].filter(Boolean)
    if (news.length === 0) return
    showSnackbar({ snackType: 'success', textWithoutTranslation: news.join(' ') })
    showChange()
  })

  const [remove] = useRemoveShoppingListItemOffline(
    useStableHandlers({
      onSuccess() {
        showSnackbar({ snackType: 'success', text: 'shoppingListScreen.itemRemoved' })
        showChange()
      },
      onError: () => onlineManager.isOnline() && showUnexpectedError(),
    }),
  )

  return {
    ...model,
    submitSearch() {
      if (model.submitSearch()) trackSubmit()
    },
    removeItem: (itemUuid: string) => remove({ shoppingListUuid: listId, itemUuid }),
    async refresh() {
      // the cart waits for them, and the steppers for the cart
      if (days.hasDeliveryDatesError) days.refetchDeliveryDates()
      const failure = await model.read()
      if (failure) logError(`Error when refreshing shopping list items ${failure}`)
      await refetchShoppingListItemsWithoutProducts({ shoppingListUuid: listId, include: AGGREGATIONS })
      markCartAsOutdated(shop)
    },
    /** Tells whether the prices of a day that has just been chosen came. */
    async loadItemsOf({ date }: DeliveryDate) {
      const failure = await model.readForDay(formatDate(date))
      if (!failure) return true
      showUnexpectedError()
      logError(`Fetching shopping list items with new delivery date failed -> ${JSON.stringify(failure)}`)
      return false
    },
  }
}

import { AnalyticsCore } from '@brenvo/analytics'
import { useEffect } from 'react'
import { showSnackbar } from '../../components/snackbar/snackbar'
import { markCartAsOutdated } from '../../data/cart/cartUpdates'
import { Routes, type ScreenProps } from '../../navigation/routes'
import { useOfflineStatus } from '../../services/connection'
import { ActionTypes } from '../../services/synchronizer'
import { useAction } from '../../services/useAction'
import { useTrackScreen } from '../../services/useTrackScreen'
import { useDeliveryDateContext } from '../cart/DeliveryDateContext'
import { useFreshDeliveryDates } from '../cart/dates/useFreshDeliveryDates'
import { useMissingDatesPopup } from '../cart/dates/useMissingDatesPopup'
import { usePendingConnections } from '../merchants/connections/usePendingConnections'
import { useMerchantContext } from '../merchants/MerchantContext'
import { usePartnerTerms } from '../merchants/terms/usePartnerTerms'
import { useShoppingListsContext } from '../shopping-lists/ShoppingListsContext'
import { homeState } from './homeState'

export function useHomeScreen(screen: ScreenProps<'HOME'>) {
  const { isOffline } = useOfflineStatus()
  const { refetchMerchantContext } = useMerchantContext(['refetchMerchantContext'])
  const { refetchDeliveryDates } = useDeliveryDateContext(['refetchDeliveryDates'])
  const lists = useShoppingListsContext([
    'refetchShoppingLists',
    'isRenameShoppingListInProgress',
    'isRemoveShoppingListInProgress',
  ])
  useFreshDeliveryDates()
  useMissingDatesPopup()
  useSameUnitPickedAgain()
  useNewsOfOtherScreens(screen)
  useTrackHome()

  return {
    state: useHomeState(),
    isShut: usePartnerTerms()?.status === 'NOT_ACCEPTED',
    // a change that waits for the line must not lock Home away
    isChangingList:
      (lists.isRenameShoppingListInProgress || lists.isRemoveShoppingListInProgress) && !isOffline,
    refresh() {
      refetchMerchantContext()
      void lists.refetchShoppingLists()
      refetchDeliveryDates()
    },
  }
}

function useHomeState() {
  const { customerDetails, activeMerchantDetails, ...shop } = useMerchantContext([
    'isLoading',
    'didFail',
    'customerDetails',
    'activeMerchantDetails',
  ])
  return homeState({
    ...shop,
    errors: [customerDetails.error, activeMerchantDetails.error],
    isShopKnown: activeMerchantDetails.result !== undefined,
    hasBusiness: customerDetails.userHasParentCustomers,
    hasMerchant: customerDetails.userHasMerchantsConnected,
    hasPendingConnection: usePendingConnections().length > 0,
    isDeactivated: customerDetails.isActiveMerchantDeactivated,
  })
}

/** That is how one asks whether the partner has named his days by now; his cart depends on them. */
function useSameUnitPickedAgain() {
  const { refetchDeliveryDates } = useDeliveryDateContext(['refetchDeliveryDates'])
  const { merchantHasDeliveryDates, ...cart } = useMerchantContext([
    'merchantHasDeliveryDates',
    'customerBusinessUnitUuid',
    'merchantBusinessUnitUuid',
  ])
  useAction(ActionTypes.BUSINESS_UNIT_CHANGED, ({ shouldResetCartState }) => {
    if (shouldResetCartState || !merchantHasDeliveryDates) return
    refetchDeliveryDates()
    markCartAsOutdated(cart)
  })
}

/** Each is told once. */
function useNewsOfOtherScreens({ navigation, route }: ScreenProps<'HOME'>) {
  const { changedCustomerBusiness, documentUploaded } = route.params ?? {}
  useEffect(() => {
    if (!changedCustomerBusiness && !documentUploaded) return
    const news = documentUploaded ? 'documentUploadedSuccessful' : 'changeBusinessSuccess'
    showSnackbar({ text: `merchantHomeScreen.${news}`, snackType: 'success' })
    navigation.setParams({ changedCustomerBusiness: false, documentUploaded: undefined })
  }, [changedCustomerBusiness, documentUploaded, navigation])
}

function useTrackHome() {
  const { isLoading, customerDetails } = useMerchantContext(['isLoading', 'customerDetails'])
  const { shoppingLists, shoppingListsLoading } = useShoppingListsContext([
    'shoppingLists',
    'shoppingListsLoading',
  ])
  useTrackScreen({
    screenName: Routes.HOME,
    isTrackingPaused: isLoading || shoppingListsLoading,
    params: [
      AnalyticsCore.Events.viewHomeScreen,
      {
        'Merchant Name': customerDetails.activeMerchant?.name ?? '',
        'No. of Shopping Lists': shoppingLists.length,
        'Shopping List Names': shoppingLists.map(({ attributes }) => attributes.name),
      },
    ],
  })
}

import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'
import { useIsShown } from '../../../components/hooks/useIsShown'
import { usePopupContext } from '../../../components/popup/PopupContext'
import { POPUP_ID } from '../../../components/popup/popupIds'
import type { CartPair, SelectedCart } from '../../../data/cart/cartDocument'
import { resetCart } from '../../../data/cart/cartUpdates'
import type { OrderDeliveryType } from '../../../data/graphqlSchema'
import type { ServiceError } from '../../../data/queryClient'
import { translate } from '../../../i18n/translate'
import { logError, trackAction } from '../../../services/logging'
import { monitoringEvents } from '../../../services/monitoringEvents'
import { ActionTypes, Synchronizer } from '../../../services/synchronizer'
import { callNumber } from '../../../utils/links'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { showCartListError, showOrderInDoubt, showPaymentFailedError } from '../cartMessages'
import { useDeliveryDateContext } from '../DeliveryDateContext'
import {
  getOrderDeliveryTypeError,
  mirelErrorManager,
  type PartnerOrderError,
  StaticErrorHandler,
} from '../partnerOrderErrors'
import { usePaymentContext } from '../payment/PaymentContext'
import { useStuckPayment } from '../payment/useStuckPayment'
import { chosenDay, type DayChoice } from './orderInput'
import { readRefusal } from './orderRefusal'
import { PartnerErrorList, PartnerErrorMessage, PartnerPopupFooter } from './PartnerErrorMessages'

type Inputs = {
  cart: CartPair
  cartItems: SelectedCart['cartItems']
  days: DayChoice
  refreshCart: () => void
  /** The partner doesn't take the order reference. */
  onCommentRefused: () => void
  /** The day of delivery or pickup is marked as over. */
  onDayRefused: () => void
}

/** Tells why an order was refused, and what to do about it. */
export function useOrderRefusal({
  cart,
  cartItems,
  days,
  refreshCart,
  onCommentRefused,
  onDayRefused,
}: Inputs) {
  const navigation = useNavigation()
  const isShown = useIsShown()
  const { showPopup, dismiss } = usePopupContext(['showPopup', 'dismiss'])
  const { merchantHasDeliveryDates, activeMerchantDetails } = useMerchantContext([
    'merchantHasDeliveryDates',
    'activeMerchantDetails',
  ])
  const { setUnavailableDirectSkuList } = useDeliveryDateContext(['setUnavailableDirectSkuList'])
  const { checkoutId, resetPaymentContextState } = usePaymentContext([
    'checkoutId',
    'resetPaymentContextState',
  ])
  const { tellNotChecked } = useStuckPayment()
  const [refusedDeliveryType, setRefusedDeliveryType] = useState<OrderDeliveryType>()

  /** Who has left the cart, or works for another shop by now, sees no marks on it and believes that he has ordered. */
  const isInFront = () => isShown() && navigation.isFocused()

  /** The cart on screen isn't the one that would be ordered. */
  const tellEdited = () => {
    void trackAction(monitoringEvents.cartScreen.cart_sync)
    showPopup({
      id: POPUP_ID.CART_UNSYNC,
      title: translate('cartListScreen.unsyncPopup.title'),
      body: translate('cartListScreen.unsyncPopup.body'),
      actionButtonText: translate('cartListScreen.unsyncPopup.actionButton'),
      onCloseCallback: () => void resetCart(cart),
    })
  }

  const tellPartnerErrors = (errors: PartnerOrderError[]) => {
    mirelErrorManager.errors = errors
    const { uniqErrors } = mirelErrorManager
    setUnavailableDirectSkuList(mirelErrorManager.flattenedDirectSkusFromErrors)
    const { isTextTooLongError, isTextInvalidError, generateErrorTitleByCode } = StaticErrorHandler
    if (uniqErrors.some(({ code }) => isTextTooLongError(code) || isTextInvalidError(code)))
      onCommentRefused()

    const contact = activeMerchantDetails.result?.contact?.attributes
    const footer = {
      callMerchant: () => callNumber(contact?.mobilePhone ?? ''),
      confirm() {
        refreshCart()
        dismiss()
      },
    }
    const onCloseCallback = () => mirelErrorManager.resetErrors()
    const [{ code } = {}, ...others] = uniqErrors
    if (others.length > 0)
      return showPopup({
        id: POPUP_ID.CONVERT_CART_TO_ORDER_MANY_ERRORS,
        title: translate('cartListScreen.orderErrors.multipleErrors.title'),
        body: translate('cartListScreen.orderErrors.multipleErrors.message'),
        displayComponent: <PartnerErrorList errors={uniqErrors} cartItems={cartItems} />,
        footer: <PartnerPopupFooter {...footer} />,
        onCloseCallback,
      })
    if (isTextTooLongError(code) && isInFront()) return
    if (code === undefined || isTextTooLongError(code)) return showCartListError()
    showPopup({
      id: POPUP_ID.CONVERT_CART_TO_ORDER_ERROR,
      title: generateErrorTitleByCode(code),
      displayComponent: <PartnerErrorMessage code={code} cartItems={cartItems} />,
      footer: <PartnerPopupFooter {...footer} type="secondary" />,
      onCloseCallback,
    })
  }

  return {
    refusedDeliveryType,
    resetRefusal: () => setRefusedDeliveryType(undefined),
    tellEdited,
    tellRefusal(error: ServiceError) {
      logError(`Error while submitting cart -> ${JSON.stringify(error.body)}`)
      mirelErrorManager.resetErrors()
      const lateType = getOrderDeliveryTypeError({ status: error.status ?? 0, body: error.body })
      setRefusedDeliveryType(lateType)
      if (error.status === 403) Synchronizer.getInstance().dispatch({ type: ActionTypes.RESET_TO_HOME })

      const refusal = readRefusal(error, merchantHasDeliveryDates)
      if (refusal.kind === 'edited') return tellEdited()
      if (refusal.kind === 'inDoubt') return showOrderInDoubt()
      if (refusal.kind === 'partner') return tellPartnerErrors(refusal.errors)
      if (refusal.kind === 'unpaid') {
        resetPaymentContextState()
        return showPaymentFailedError()
      }
      if (refusal.kind === 'notChecked' && checkoutId) return tellNotChecked()
      if (refusal.kind === 'tooLate') {
        onDayRefused()
        // a paid order may be for another day than the cart has shown since the app was started again
        const isMarked = days.selectedDeliveryType === lateType && chosenDay(days)
        if (isMarked && isInFront()) return
      }
      if (refusal.kind === 'productGone') {
        void trackAction(monitoringEvents.cartScreen.item_unavailable)
        refreshCart()
      }
      showCartListError()
    },
  }
}

import { AnalyticsCore } from '@brenvo/analytics'
import type { CartInput } from '@brenvo/api-client'
import { useIsFocused, useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent } from 'react'
import { Button } from '../../../components/buttons/Button'
import { useIsShown } from '../../../components/hooks/useIsShown'
import { usePopupContext } from '../../../components/popup/PopupContext'
import { POPUP_ID } from '../../../components/popup/popupIds'
import { type CartPair, getCartSelector, type SelectedCart } from '../../../data/cart/cartDocument'
import { isCartSettled } from '../../../data/cart/cartHooks'
import { readCartNow } from '../../../data/cart/cartUpdates'
import { translate } from '../../../i18n/translate'
import { Routes } from '../../../navigation/routes'
import { useAnalyticsContext } from '../../../services/AnalyticsContext'
import { ConnectionStatus, connectionStatus } from '../../../services/connection'
import { logError } from '../../../services/logging'
import { monitoringEvents } from '../../../services/monitoringEvents'
import { addToMonitoringQueue } from '../../../services/monitoringQueue'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { showCartListError, showOfflineError, showOrderInDoubt } from '../cartMessages'
import { useDeliveryDateContext } from '../DeliveryDateContext'
import { usePaymentContext } from '../payment/PaymentContext'
import { type HeldOrder, PAYMENT_STATUS } from '../payment/payments'
import { useStuckPayment } from '../payment/useStuckPayment'
import { getInactiveProductCount } from './availability'
import { makeDataForAnalytics } from './cartAnalytics'
import { type DayChoice, makeOrderInput } from './orderInput'
import { orderPlacement } from './orderPlacement'
import { canBePaid, haveTermsChanged, type OrderTerms, termsOf, totalOf } from './orderTerms'
import { useFinishOrder } from './useFinishOrder'
import { useIsOrdering } from './useIsOrdering'
import { useOrderRefusal } from './useOrderRefusal'

type Inputs = {
  cart: CartPair
  cartData: SelectedCart | undefined
  comment: string
  days: DayChoice
  refreshCart: () => void
  onCommentRefused: () => void
  onDayRefused: () => void
}

/** The order button: from the press to the success screen, or to the reason why there is none. */
export function useOrderPlacement({ cart, cartData, comment, days, ...on }: Inputs) {
  const navigation = useNavigation()
  const isShown = useIsShown()
  const { analytics } = useAnalyticsContext(['analytics'])
  const { showPopup, dismiss } = usePopupContext(['showPopup', 'dismiss'])
  const { paymentEnabled, merchantHasDeliveryDates } = useMerchantContext([
    'paymentEnabled',
    'merchantHasDeliveryDates',
  ])
  const { setUnavailableDirectSkuList } = useDeliveryDateContext(['setUnavailableDirectSkuList'])
  const payment = usePaymentContext([
    'paymentStatus',
    'checkoutId',
    'setTotalGross',
    'storeCartData',
    'submitOrder',
    'nextStep',
    'setNextStep',
  ])
  const { isPaymentFor, tellOtherSum } = useStuckPayment()
  const cartItems = cartData?.cartItems ?? []
  const { refusedDeliveryType, resetRefusal, tellEdited, tellRefusal } = useOrderRefusal({
    cart,
    cartItems,
    days,
    ...on,
  })
  const finishOrder = useFinishOrder({ cart, usedCredit: cartData?.cartSummary.useCredit === true })
  const isOrdering = useIsOrdering(cart)

  const send = async (order: CartInput, onUnsent: () => void) => {
    const outcome = await orderPlacement.send(cart, order, showOrderInDoubt)
    if (outcome.kind === 'placed') finishOrder(outcome.orderId)
    else if (outcome.kind === 'unsent') onUnsent()
    else tellRefusal(outcome.error)
  }

  const isEdited = (terms: OrderTerms, fresh: SelectedCart) =>
    !isCartSettled(cart) || haveTermsChanged(terms, fresh, orderPlacement.isInDoubt(terms.cartId))

  /** `fresh` is the cart as the service holds it, `shown` what the person saw when he pressed. */
  const submit = async (shown: SelectedCart, fresh: SelectedCart) => {
    const isPaid = payment.paymentStatus === PAYMENT_STATUS.PROCESS_COMPLETED
    const terms = termsOf(shown, { isPaidOnline: paymentEnabled || isPaid })
    const mustPay = paymentEnabled && !isPaid
    if (isEdited(terms, fresh) || (mustPay && !canBePaid(shown, fresh))) return tellEdited()
    const { priceSummary } = shown.cartSummary
    if (isPaid && !isPaymentFor(priceSummary)) return tellOtherSum(priceSummary)
    const order = makeOrderInput({ cart: shown, comment, days, checkoutId: payment.checkoutId })
    if (paymentEnabled) payment.storeCartData({ order, terms })
    if (mustPay) {
      const totalGross = totalOf(shown)
      payment.setTotalGross(totalGross)
      const isPaidByCredit = terms.useCredit && totalGross?.value === 0
      if (!isPaidByCredit) {
        // the next screen is about the shown cart, which may be another shop's by now
        if (isShown()) navigation.navigate(Routes.PAYMENT_METHODS_SCREEN)
        else showCartListError()
        return
      }
    }
    if (comment !== '') addToMonitoringQueue(monitoringEvents.cartScreen.add_comment)
    addToMonitoringQueue(monitoringEvents.cartScreen.make_order)
    setUnavailableDirectSkuList([])
    await send(order, tellNoLine)
  }

  /** Paying takes minutes, in which the line may go and the cart or its prices may change. */
  const submitPaid = async ({ order, terms }: HeldOrder) => {
    const remind = () => payment.setNextStep('remind')
    const fresh = await orderPlacement.onceOnline(() => readCartNow(cart))
    if (!fresh) return remind()
    if (isEdited(terms, getCartSelector(fresh))) return tellEdited()
    await send(order, remind)
  }

  const showCartHasInactiveItemsWarning = (totalInactive: number, total: number, confirm: () => void) =>
    showPopup({
      id: POPUP_ID.CART_HAS_INACTIVE_ITEMS,
      title: translate('cartListScreen.inactiveItemsPopup.title'),
      body: translate('cartListScreen.inactiveItemsPopup.body', { totalInactive, total }),
      footer: (
        <Button
          small
          type="secondary"
          testID="popup_action_button"
          text={translate('cartListScreen.inactiveItemsPopup.actionButton')}
          disabled={totalInactive === total}
          onPress={() => {
            confirm()
            dismiss()
          }}
        />
      ),
    })

  const beforeSubmitCheck = async (shown: SelectedCart) => {
    resetRefusal()
    analytics?.track(AnalyticsCore.Events.clickCompleteOrder, {
      ...makeDataForAnalytics(shown),
      'Delivery or Pickup': days.selectedDeliveryType === 'delivery' ? 'Delivery' : 'Pickup',
    })
    await check(shown)
  }

  /** `leftOut` is the number of rows that the person has agreed to do without. */
  const check = async (shown: SelectedCart, leftOut = 0): Promise<void> => {
    const fresh = await readFreshCart(cart)
    if (!fresh) return
    const inactive = getInactiveProductCount(fresh.cartItems)
    if (inactive <= leftOut || merchantHasDeliveryDates) return submit(shown, fresh)
    showCartHasInactiveItemsWarning(inactive, fresh.cartItems.length, () => run(() => check(shown, inactive)))
  }

  const run = (steps: () => Promise<void> | void) =>
    void orderPlacement.run(cart, async () => {
      try {
        await steps()
      } catch (error) {
        logError(`Error while placing an order -> ${error}`)
        showCartListError()
      }
    })

  const isFocused = useIsFocused()
  const sendPaidOrder = useEffectEvent(() => payment.submitOrder(held => run(() => submitPaid(held))))
  useEffect(() => {
    if (isFocused && payment.nextStep === 'send') sendPaidOrder()
  }, [isFocused, payment.nextStep])

  return {
    isOrdering,
    /** The delivery or pickup day that the last order was too late for. */
    placeOrderDPSError: refusedDeliveryType,
    resetPlaceOrderMutationState: resetRefusal,
    /** A finger may be faster than the button, which is shut from the first tap on a stepper. */
    placeOrder() {
      if (cartData && isCartSettled(cart)) run(() => beforeSubmitCheck(cartData))
    },
  }
}

/** The cart of this moment, or nothing once the person has been told why there is none. */
async function readFreshCart(cart: CartPair): Promise<SelectedCart | undefined> {
  try {
    return getCartSelector(await orderPlacement.inTime(readCartNow(cart)))
  } catch (error) {
    logError(`Error while refreshing cart ${error}`)
    tellNoLine()
    return undefined
  }
}

/** Or one that was too slow, maybe because the phone slept. */
function tellNoLine() {
  if (connectionStatus() === ConnectionStatus.NO_INTERNET_CONNECTION) showOfflineError()
  else showCartListError()
}

import type { CartInput } from '@brenvo/api-client'
import type { SelectedCart } from '../../../data/cart/cartDocument'
import { OrderDeliveryType } from '../../../data/graphqlSchema'
import type { TextKey } from '../../../i18n/texts/german'
import type { DeliveryDate } from '../../../utils/deliveryDates'
import { formatDate } from '../../../utils/formatDate'

/** Between which days a person can choose at a merchant, and what he chose. */
export type DayChoice = {
  merchantHasDeliveryDates: boolean
  isPickupEnabled: boolean
  isDeliveryDaySelectorEnabled: boolean
  /** Of the partner wholesaler. */
  deliveryDate?: DeliveryDate
  selectedDeliveryType?: OrderDeliveryType
  selectedPickupDate?: DeliveryDate
  selectedBUDeliveryDate?: DeliveryDate
}

type Inputs = {
  cart: Pick<SelectedCart, 'cartID' | 'cartItems'>
  comment: string
  days: DayChoice
  checkoutId?: string
}

/** The order as it is on screen. */
export function makeOrderInput({ cart, comment, days, checkoutId }: Inputs): CartInput {
  const hasType = days.isPickupEnabled || days.isDeliveryDaySelectorEnabled
  const day = chosenDay(days)
  return {
    cartUuid: cart.cartID,
    items: cart.cartItems.map(({ product, amount }) => ({ directSku: product.directSku, amount })),
    comment,
    deliveryDate: day && formatDate(day.date),
    deliveryType: hasType ? days.selectedDeliveryType : undefined,
    checkoutId,
  }
}

/** What the cart shows as the day of the order. */
export function chosenDay(days: DayChoice): DeliveryDate | undefined {
  if (days.merchantHasDeliveryDates) return days.deliveryDate
  const { PICK_UP, DELIVERY } = OrderDeliveryType
  if (days.isPickupEnabled && days.selectedDeliveryType === PICK_UP) return days.selectedPickupDate
  if (days.isDeliveryDaySelectorEnabled && days.selectedDeliveryType === DELIVERY)
    return days.selectedBUDeliveryDate
  return undefined
}

/** What the order button says. */
export function getOrderSubmitButtonTranslationKey(isOffline: boolean, mustPay: boolean): TextKey {
  if (isOffline) return 'global.offlineButton'
  return mustPay ? 'cartListScreen.orderNowAndPay' : 'cartListScreen.orderNow'
}

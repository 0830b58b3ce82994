import type { CartInput, Money } from '@brenvo/api-client'
import { createListeners } from '@brenvo/toolbox'
import type { CartPair } from '../../../data/cart/cartDocument'

export const PAYMENT_STATUS = {
  CHECKOUT_ID_GENERATED: 'CHECKOUT_ID_GENERATED',
  PROCESS_COMPLETED: 'PROCESS_COMPLETED',
  PROCESS_CANCELLED: 'PROCESS_CANCELLED',
  PROCESS_ERROR: 'PROCESS_ERROR',
} as const
export type PaymentStatus = (typeof PAYMENT_STATUS)[keyof typeof PAYMENT_STATUS]

/** The cart of a unit at a merchant. After each order it has another id. */
export type PaidCart = CartPair & { cartId?: string }

type Payment = {
  cartId?: string
  paymentStatus?: PaymentStatus
  checkoutId?: string
  totalGross?: Money
  /** Held until it is paid. */
  order?: CartInput
}

const keyOf = ({ customerBusinessUnitUuid, merchantBusinessUnitUuid }: CartPair) =>
  `${customerBusinessUnitUuid}/${merchantBusinessUnitUuid}`

/** How far carts are paid. What was paid for one of them makes no other one look paid, and isn't paid again. */
export function createPayments() {
  const payments = new Map<string, Payment>()
  const listeners = createListeners()

  function of(cart: PaidCart): Payment | undefined {
    const payment = payments.get(keyOf(cart))
    // A colleague may order the cart away while it is being paid. The paid order goes out all the same: the service
    // refuses it, and the person learns of it.
    const isOwed = payment?.order && payment.paymentStatus === PAYMENT_STATUS.PROCESS_COMPLETED
    return isOwed || payment?.cartId === cart.cartId ? payment : undefined
  }

  /** Goes on with the cart's payment, or begins it. */
  function update(cart: PaidCart, progress: Payment) {
    payments.set(keyOf(cart), { ...(of(cart) ?? { cartId: cart.cartId }), ...progress })
    listeners.tell()
  }

  return {
    of,
    update,
    /** Of the payment that is under way, whatever has become of its cart meanwhile. */
    setStatus(cart: CartPair, paymentStatus: PaymentStatus) {
      const payment = payments.get(keyOf(cart))
      if (payment) payments.set(keyOf(cart), { ...payment, paymentStatus })
      listeners.tell()
    },
    subscribe: listeners.subscribe,
    /** Gives the held order, once. */
    takeOrder(cart: PaidCart): CartInput | undefined {
      const { order, checkoutId } = of(cart) ?? {}
      if (order) update(cart, { order: undefined })
      return order && { ...order, checkoutId }
    },
    forget(cart: CartPair) {
      payments.delete(keyOf(cart))
      listeners.tell()
    },
    forgetAll() {
      payments.clear()
      listeners.tell()
    },
  }
}

import type { CartInput, Money } from '@brenvo/api-client'
import type { CartPair } from '../../../data/cart/cartDocument'
import { isSameCart } from '../../../data/cart/requestMap'

export const PAYMENT_STATUS = {
  CHECKOUT_ID_GENERATED: 'CHECKOUT_ID_GENERATED',
  PROCESS_COMPLETED: 'PROCESS_COMPLETED',
  PROCESS_CANCELLED: 'PROCESS_CANCELLED',
  PROCESS_ERROR: 'PROCESS_ERROR',
} as const
export type PaymentStatus = (typeof PAYMENT_STATUS)[keyof typeof PAYMENT_STATUS]

/** The cart of a unit at a merchant. After each order it has another id. */
export type PaidCart = CartPair & { cartId?: string }

type Progress = {
  paymentStatus?: PaymentStatus
  checkoutId?: string
  totalGross?: Money
  /** Held until it is paid. */
  order?: CartInput
}
type Payment = Progress & { cart: PaidCart }

/**
 * The payment that is under way. It counts for the cart that it was started for and for no other one: what was paid
 * here must not make another cart look paid.
 */
export function createPayments() {
  let payment: Payment | undefined
  const listeners = new Set<() => void>()
  const set = (next: Payment | undefined) => {
    payment = next
    for (const listener of listeners) listener()
  }

  function of(cart: PaidCart): Payment | undefined {
    if (!payment || !isSameCart(payment.cart, cart)) return undefined
    // A colleague may order the cart away while it is being paid. The paid order goes out all the same: the service
    // refuses it, and the person learns of it.
    const isOwed = payment.order && payment.paymentStatus === PAYMENT_STATUS.PROCESS_COMPLETED
    return isOwed || payment.cart.cartId === cart.cartId ? payment : undefined
  }

  return {
    of,
    subscribe(listener: () => void) {
      listeners.add(listener)
      return () => {
        listeners.delete(listener)
      }
    },
    /** Goes on with the cart's payment, or begins it. */
    update: (cart: PaidCart, progress: Progress) => set({ ...(of(cart) ?? { cart }), ...progress }),
    /** Of the payment under way, wherever the person has gone meanwhile. */
    setStatus(paymentStatus: PaymentStatus) {
      if (payment) set({ ...payment, paymentStatus })
    },
    /** Gives the held order, once. */
    takeOrder(cart: PaidCart): CartInput | undefined {
      const paid = of(cart)
      if (!paid?.order) return undefined
      set({ ...paid, order: undefined })
      return { ...paid.order, checkoutId: paid.checkoutId }
    },
    reset: () => set(undefined),
  }
}

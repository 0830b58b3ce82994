import type { CartInput, Money } from '@brenvo/api-client'
import { createListeners } from '@brenvo/toolbox'
import type { CartPair } from '../../../data/cart/cartDocument'
import type { OrderTerms } from '../ordering/orderTerms'

export const PAYMENT_STATUS = {
  CHECKOUT_ID_GENERATED: 'CHECKOUT_ID_GENERATED',
  PROCESS_COMPLETED: 'PROCESS_COMPLETED',
  PROCESS_CANCELLED: 'PROCESS_CANCELLED',
  PROCESS_ERROR: 'PROCESS_ERROR',
} as const
export type PaymentStatus = (typeof PAYMENT_STATUS)[keyof typeof PAYMENT_STATUS]

/** The cart of a unit at a merchant. After each order it has another id. */
export type PaidCart = CartPair & { cartId?: string }

/** What is paid for. */
export type HeldOrder = { order: CartInput; terms: OrderTerms }

/**
 * What a paid order waits for: to be sent; that the person is reminded of it; or, before that, a reading of the cart,
 * which may have been ordered already.
 */
export type PaymentStep = 'send' | 'remind' | 'read'

/** What outlives the app. */
export type KeptPayment = PaidCart & { checkoutId?: string; totalGross?: Money; held?: HeldOrder }

type Payment = KeptPayment & { paymentStatus?: PaymentStatus; nextStep?: PaymentStep }

type Copies = { keep(subject: string, payment: KeptPayment): void; forget(subject: string): void }

/** Where nobody saw how the payment page ended, it counts as paid until the service says otherwise. */
const interrupted = { paymentStatus: PAYMENT_STATUS.PROCESS_COMPLETED, nextStep: 'read' } as const

/** Earlier versions of the app kept the sum of a payment only here, in cents. */
const sumOf = ({ held }: KeptPayment): Money | undefined =>
  held?.terms.total === undefined ? undefined : { value: held.terms.total, decimalPrecision: 2 }

const keyOf = ({ customerBusinessUnitUuid, merchantBusinessUnitUuid }: CartPair) =>
  `${customerBusinessUnitUuid}/${merchantBusinessUnitUuid}`

/** How far carts are paid. What was paid for one of them makes no other one look paid, and isn't paid again. */
export function createPayments(copies: Copies) {
  let payments = new Map<string, Payment>()
  const listeners = createListeners()

  function of(cart: PaidCart): Payment | undefined {
    const payment = payments.get(keyOf(cart))
    // A colleague may order the cart away while it is being paid. The paid order goes out all the same: the service
    // refuses it, and the person learns of it.
    return payment?.nextStep === 'send' || payment?.cartId === cart.cartId ? payment : undefined
  }

  function set(payment: Payment) {
    const { paymentStatus: _, nextStep: __, ...kept } = payment
    payments.set(keyOf(payment), payment)
    if (kept.checkoutId) copies.keep(keyOf(payment), kept)
    else copies.forget(keyOf(payment))
    listeners.tell()
  }

  /** Of the checkout that is under way, whatever has become of its cart meanwhile. */
  function advance(cart: CartPair, progress: Pick<Payment, 'paymentStatus' | 'nextStep'>) {
    const payment = payments.get(keyOf(cart))
    if (payment?.checkoutId) set({ ...payment, ...progress })
  }

  return {
    subscribe: listeners.subscribe,
    of,
    /** Goes on with the cart's payment, or begins it. */
    update: (cart: PaidCart, progress: Partial<Payment>) => set({ ...(of(cart) ?? cart), ...progress }),
    setStatus: (cart: CartPair, paymentStatus: PaymentStatus) =>
      advance(cart, {
        paymentStatus,
        nextStep: paymentStatus === PAYMENT_STATUS.PROCESS_COMPLETED ? 'send' : undefined,
      }),
    setNextStep: (cart: CartPair, nextStep: PaymentStep | undefined) => advance(cart, { nextStep }),
    /** The payment page is gone. A payment that was finished there goes its way. */
    interrupt(cart: CartPair) {
      if (payments.get(keyOf(cart))?.paymentStatus !== PAYMENT_STATUS.PROCESS_COMPLETED)
        advance(cart, interrupted)
    },
    /** Gives the order that is to be sent, once. */
    takeOrder(cart: PaidCart): HeldOrder | undefined {
      const { held, checkoutId, nextStep } = of(cart) ?? {}
      if (!held || nextStep !== 'send') return undefined
      advance(cart, { nextStep: undefined })
      return { ...held, order: { ...held.order, checkoutId } }
    },
    forget(cart: CartPair) {
      payments.delete(keyOf(cart))
      copies.forget(keyOf(cart))
      listeners.tell()
    },
    /** Takes up what a person left behind, in place of all that is known. */
    restore(kept: KeptPayment[]) {
      payments = new Map(
        kept.map(payment => [keyOf(payment), { totalGross: sumOf(payment), ...payment, ...interrupted }]),
      )
      listeners.tell()
    },
  }
}

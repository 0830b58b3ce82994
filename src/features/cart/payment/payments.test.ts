import type { CartInput } from '@brenvo/api-client'
import { createPayments, PAYMENT_STATUS, type PaidCart } from './payments'

const bar = { customerBusinessUnitUuid: 'bar', merchantBusinessUnitUuid: 'deli', cartId: 'cart-1' }
const order: CartInput = { cartUuid: 'cart-1', items: [{ directSku: 'cola', amount: 2 }], comment: '' }

/** A person has paid for the bar's cart, and the order has yet to go out. */
function pay() {
  const payments = createPayments()
  payments.update(bar, { totalGross: { value: 2856, decimalPrecision: 2 } })
  payments.update(bar, { order })
  payments.update(bar, { checkoutId: 'old', paymentStatus: PAYMENT_STATUS.CHECKOUT_ID_GENERATED })
  payments.update(bar, { checkoutId: 'chk', paymentStatus: PAYMENT_STATUS.CHECKOUT_ID_GENERATED })
  payments.setStatus(PAYMENT_STATUS.PROCESS_COMPLETED)
  return payments
}

test('the held order goes out once, with the id of the last checkout; a refused one can be sent again', () => {
  const payments = pay()
  expect(payments.takeOrder(bar)).toEqual({ ...order, checkoutId: 'chk' })
  expect(payments.takeOrder(bar)).toBeUndefined()
  expect(payments.of(bar)).toMatchObject({ paymentStatus: 'PROCESS_COMPLETED', checkoutId: 'chk' })
})

const others: [string, PaidCart][] = [
  ['another unit', { ...bar, customerBusinessUnitUuid: 'kitchen' }],
  ['another merchant', { ...bar, merchantBusinessUnitUuid: 'drinks' }],
  ['the next cart', { ...bar, cartId: 'cart-2' }],
]
test.each(others)('%s is neither paid nor ordered by this payment', (_, other) => {
  const payments = pay()
  payments.takeOrder(bar)
  expect(payments.of(other)).toBeUndefined()
  expect(payments.takeOrder(other)).toBeUndefined()

  payments.update(other, { order })
  expect(payments.of(other)).toEqual({ cart: other, order })
  expect(payments.of(bar)).toBeUndefined()
})

test('an order that was paid goes out even if its cart is gone by then, so that the person learns of it', () => {
  const nextCart = { ...bar, cartId: 'cart-2' }
  expect(pay().takeOrder(nextCart)).toEqual({ ...order, checkoutId: 'chk' })

  const unpaid = createPayments()
  unpaid.update(bar, { order })
  expect(unpaid.takeOrder(nextCart)).toBeUndefined()
})

test('after a reset nothing is left, and a late word of the payment page changes nothing', () => {
  const payments = pay()
  payments.reset()
  payments.setStatus(PAYMENT_STATUS.PROCESS_COMPLETED)
  expect(payments.of(bar)).toBeUndefined()
})

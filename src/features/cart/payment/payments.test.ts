import type { CartInput } from '@brenvo/api-client'
import { createPayments, PAYMENT_STATUS, type PaidCart } from './payments'

const bar = { customerBusinessUnitUuid: 'bar', merchantBusinessUnitUuid: 'deli', cartId: 'cart-1' }
const order: CartInput = { cartUuid: 'cart-1', items: [{ directSku: 'cola', amount: 2 }], comment: '' }

/** A person has paid for the bar's cart, and the order has yet to go out. */
function pay(cartAtTheEnd = bar) {
  const payments = createPayments()
  payments.update(bar, { totalGross: { value: 2856, decimalPrecision: 2 } })
  payments.update(bar, { order })
  payments.update(bar, { checkoutId: 'old', paymentStatus: PAYMENT_STATUS.CHECKOUT_ID_GENERATED })
  payments.update(bar, { checkoutId: 'chk', paymentStatus: PAYMENT_STATUS.CHECKOUT_ID_GENERATED })
  payments.setStatus(cartAtTheEnd, PAYMENT_STATUS.PROCESS_COMPLETED)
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
]
test.each(others)('%s has a payment of its own', (_, other) => {
  const payments = pay()
  expect(payments.of(other)).toBeUndefined()
  expect(payments.takeOrder(other)).toBeUndefined()

  payments.update(other, { order })
  payments.forget(other)
  expect(payments.of(bar)).toMatchObject({ paymentStatus: 'PROCESS_COMPLETED' })
})

test('the next cart is not paid by what was paid for the last one', () => {
  const payments = pay()
  payments.takeOrder(bar)
  const nextCart = { ...bar, cartId: 'cart-2' }
  expect(payments.of(nextCart)).toBeUndefined()
  payments.update(nextCart, { order })
  expect(payments.of(nextCart)).toEqual({ cartId: 'cart-2', order })
})

test('an order that was paid goes out even if its cart is gone by then, so that the person learns of it', () => {
  const nextCart = { ...bar, cartId: 'cart-2' }
  expect(pay(nextCart).takeOrder(nextCart)).toEqual({ ...order, checkoutId: 'chk' })

  const unpaid = createPayments()
  unpaid.update(bar, { order })
  expect(unpaid.takeOrder(nextCart)).toBeUndefined()
})

test('after a sign-out nothing is left', () => {
  const payments = pay()
  payments.forgetAll()
  expect(payments.of(bar)).toBeUndefined()
})

import { createPayments, type HeldOrder, type KeptPayment, PAYMENT_STATUS, type PaidCart } from './payments'

const bar = { customerBusinessUnitUuid: 'bar', merchantBusinessUnitUuid: 'deli', cartId: 'cart-1' }
const nextCart = { ...bar, cartId: 'cart-2' }
const held: HeldOrder = {
  order: { cartUuid: 'cart-1', items: [{ directSku: 'cola', amount: 2 }], comment: 'Back door' },
  terms: { cartId: 'cart-1', useCredit: false, salesUnits: { cola: 'crate' } },
}
const totalGross = { value: 2856, decimalPrecision: 2 }
const paid = { ...held, order: { ...held.order, checkoutId: 'chk' } }

const device = new Map<string, string>()
beforeEach(() => device.clear())

/** What the run before held in memory is gone. */
function startApp() {
  const payments = createPayments({
    keep: (subject, payment) => device.set(subject, JSON.stringify(payment)),
    forget: subject => device.delete(subject),
  })
  payments.restore([...device.values()].map((text): KeptPayment => JSON.parse(text)))
  return payments
}

/** A person has the page in front of him on which he pays for the bar's cart. */
function openPage() {
  const payments = startApp()
  payments.update(bar, { totalGross })
  payments.update(bar, { held })
  payments.update(bar, { checkoutId: 'old', paymentStatus: PAYMENT_STATUS.CHECKOUT_ID_GENERATED })
  payments.update(bar, { checkoutId: 'chk', paymentStatus: PAYMENT_STATUS.CHECKOUT_ID_GENERATED })
  return payments
}

/** He has paid, and the order has yet to go out. */
function pay(cartAtTheEnd = bar) {
  const payments = openPage()
  payments.setStatus(cartAtTheEnd, PAYMENT_STATUS.PROCESS_COMPLETED)
  return payments
}

test('the held order goes out once, with the id of the last checkout; a refused one can be sent again', () => {
  const payments = pay()
  payments.interrupt(bar)
  expect(payments.takeOrder(bar)).toEqual(paid)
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

  payments.update(other, { held })
  payments.forget(other)
  expect(payments.of(bar)).toMatchObject({ paymentStatus: 'PROCESS_COMPLETED' })
  expect(startApp().of(bar)).toMatchObject({ checkoutId: 'chk' })
})

test('the next cart is not paid by what was paid for the last one', () => {
  const payments = pay()
  payments.takeOrder(bar)
  expect(payments.of(nextCart)).toBeUndefined()
  expect(startApp().of(nextCart)).toBeUndefined()
  payments.update(nextCart, { held })
  expect(payments.of(nextCart)).toEqual({ ...nextCart, held })
  expect(device.size).toBe(0)
})

test('an order that was paid goes out even if its cart is gone by then, so that the person learns of it', () => {
  expect(pay(nextCart).takeOrder(nextCart)).toEqual(paid)

  const unpaid = startApp()
  unpaid.update(bar, { held })
  expect(unpaid.takeOrder(nextCart)).toBeUndefined()
})

test.each<[string, () => unknown]>([
  ['on the payment page', openPage],
  ['on the way back from it', pay],
  ['while the order was on its way', () => pay().takeOrder(bar)],
])('where the app was ended %s, the cart counts as paid, and is ordered only when asked', (_, play) => {
  play()
  const payments = startApp()
  expect(payments.of(bar)).toMatchObject({ paymentStatus: 'PROCESS_COMPLETED', nextStep: 'read', totalGross })
  expect(payments.takeOrder(bar)).toBeUndefined()
  payments.setNextStep(bar, 'send')
  expect(payments.takeOrder(bar)).toEqual(paid)
})

test('a payment that an earlier version of the app left behind still knows its sum', () => {
  const payments = startApp()
  payments.restore([{ ...bar, checkoutId: 'chk', held: { ...held, terms: { ...held.terms, total: 2856 } } }])
  expect(payments.of(bar)).toMatchObject({ totalGross })
})

test('a payment that is over, or has no checkout yet, does not come back', () => {
  pay().forget(bar)
  const payments = startApp()
  expect(payments.of(bar)).toBeUndefined()
  payments.update(bar, { held })
  payments.interrupt(bar)
  expect(payments.of(bar)?.paymentStatus).toBeUndefined()
  expect(startApp().of(bar)).toBeUndefined()
})

test('after a sign-out nothing is left in memory', () => {
  const payments = pay()
  payments.restore([])
  expect(payments.of(bar)).toBeUndefined()
})

import type { CartItem } from '@brenvo/api-client'
import type { SelectedCart } from '@/data/cart/cartDocument'
import { takeCartSnapshot } from './cartSnapshot'
import { decideNextStep } from './decideNextStep'

/** A cart with beer, which may have sold out, and with cola. */
const createCart = (cartID: string, isBeerActive: boolean) =>
  ({
    cartID,
    cartItems: ['beer', 'cola'].map(directSku => ({
      product: { directSku, active: directSku === 'cola' || isBeerActive } as CartItem['product'],
      amount: 1,
    })),
    cartSummary: { priceSummary: { totalGross: { value: isBeerActive ? 300 : 100 } } },
  }) as SelectedCart

test.each([
  ['has sold out', 'cart', false, 'itemsUnavailable'],
  ['has sold out in the next cart, because a colleague has ordered', 'next', false, 'cartChanged'],
  ['has sold out, so that the user would pay another sum', 'cart', true, 'cartChanged'],
])('if a product %s, the user is first told what else has changed', (_, cartId, isPaidOnline, step) => {
  const shown = createCart('cart', true)
  const items = shown.cartItems.map(({ product: { directSku }, amount }) => ({ directSku, amount }))
  const press = {
    order: { cartUuid: 'cart', items, comment: '' },
    terms: takeCartSnapshot(shown, { isPaidOnline }),
    acceptedInactiveCount: 0,
  }
  const fresh = createCart(cartId, false)
  expect(decideNextStep({ ...press, fresh, isCartSettled: true, mustPay: isPaidOnline })).toBe(step)
})

test('a paid order is not sent for its day if the merchant no longer offers any', () => {
  const order = { cartUuid: 'cart', items: [], comment: '', deliveryDate: '2040-03-09' }
  const currentOrder = { ...order, deliveryDate: undefined }
  const fresh = createCart('cart', true)
  expect(decideNextStep({ order, currentOrder, fresh, isCartSettled: true, mustPay: false })).toBe(
    'cartChanged',
  )
})

test('no one pays after an amount was changed, even if the total is still the same', () => {
  const shown = createCart('cart', true)
  const items = ['beer', 'cola'].map(directSku => ({ directSku, amount: 2 }))
  const press = {
    order: { cartUuid: 'cart', items, comment: '' },
    terms: takeCartSnapshot(shown, { isPaidOnline: true }),
  }
  expect(decideNextStep({ ...press, fresh: shown, isCartSettled: true, mustPay: true })).toBe('cartChanged')
})

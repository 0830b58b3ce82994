import type { CartDocument } from '@brenvo/api-client'
import { getCartSelector, showChange } from './cartDocument'

test.each([undefined, null, []])('a cart with %p for its rows is empty, and can be filled', included => {
  const cart = { data: { id: 'cart', attributes: {} }, included } as unknown as CartDocument
  const pair = { customerBusinessUnitUuid: 'unit', merchantBusinessUnitUuid: 'merchant' }
  const change = {
    ...pair,
    directSku: 'cola',
    attributes: { amount: 2 },
    productToAdd: { directSku: 'cola' },
  }
  const amounts = (shown: CartDocument) => getCartSelector(shown).cartItems.map(({ amount }) => amount)
  expect(amounts(cart)).toEqual([])
  expect(amounts(showChange(cart, change as never))).toEqual([2])
})

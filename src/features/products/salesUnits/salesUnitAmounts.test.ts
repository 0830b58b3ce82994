import type { Price } from '@brenvo/api-client'
import { getSalesUnitAmounts } from './salesUnitAmounts'

const price = { salesUnits: [{ salesUnitId: 'FL' }, { salesUnitId: 'KA' }, { salesUnitId: '' }] } as Price

test.each([
  ['locks the units that the cart does not hold', { amount: 3, salesUnitId: 'KA' }, { FL: -1, KA: 3 }],
  ['leaves all open while the cart holds none', { amount: 0, salesUnitId: 'KA' }, {}],
  ['leaves all open for a product that is not in the cart', undefined, {}],
])('%s', (_, cartItem, amounts) => expect(getSalesUnitAmounts({ price }, cartItem)).toEqual(amounts))

import type { Price } from '@brenvo/api-client'
import { getSalesUnitToOrder } from './salesUnitToOrder'

const priced = (...ids: string[]) => ({ salesUnits: ids.map(salesUnitId => ({ salesUnitId })) }) as Price

test.each([
  ['the unit that the cart holds', priced('FL', 'KA'), 'FL', 'KA', 'KA'],
  ["the product's own, if it is one of them", priced('FL', 'KA'), 'KA', undefined, 'KA'],
  ['the first, where its own is a description', priced('FL', 'KA'), '20 x 0,5 l', undefined, 'FL'],
  ["the first, where the cart's row names none", priced('FL', 'KA'), undefined, '', 'FL'],
  ['without prices the description', undefined, '2 kg', '1 kg', '2 kg'],
  ['without priced units the description', priced(), '2 kg', undefined, '2 kg'],
  ['without anything none', undefined, undefined, undefined, ''],
])('%s', (_, price, salesUnit, inCart, unit) =>
  expect(getSalesUnitToOrder({ price, salesUnit }, inCart)).toBe(unit),
)

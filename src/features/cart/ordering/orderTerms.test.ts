import type { SelectedCart } from '../../../data/cart/cartDocument'
import { canBePaid, haveTermsChanged, termsOf } from './orderTerms'

type Row = [directSku: string, amount: number, salesUnitId: string]
const cola: Row = ['cola', 6, 'bottle']
const water: Row = ['water', 2, 'crate']
const usual = { id: 'cart-1', rows: [cola, water], useCredit: false as boolean | undefined, total: 1083 }

function cart(differences: Partial<typeof usual> = {}) {
  const { id, rows, useCredit, total } = { ...usual, ...differences }
  return {
    cartID: id,
    cartItems: rows.map(([directSku, amount, salesUnitId]) => ({
      product: { directSku },
      amount,
      salesUnitId,
    })),
    cartSummary: { useCredit, priceSummary: { totalGross: { value: total, decimalPrecision: 2 } } },
  } as SelectedCart
}

test.each<[string, Partial<typeof usual>, boolean]>([
  ['crates in place of bottles', { rows: [['cola', 6, 'crate'], water] }, true],
  ['credit switched on', { useCredit: true }, true],
  ['no word about credit', { useCredit: undefined }, false],
  ['its rows sorted otherwise', { rows: [water, cola] }, false],
  ['a row less, which the service notices', { rows: [cola] }, false],
  ['another id, which the service notices', { id: 'cart-2', useCredit: true }, false],
])('the terms of a cart that has %s by now', (_, differences, expected) => {
  expect(haveTermsChanged(termsOf(cart()), cart(differences))).toBe(expected)
})

test.each<[string, Partial<typeof usual>, boolean]>([
  ['its rows sorted otherwise', { rows: [water, cola] }, true],
  ['a higher total', { total: 2166 }, false],
  ['another amount for the same money', { rows: [['cola', 7, 'bottle'], water] }, false],
  ['a row more for the same money', { rows: [cola, water, ['straw', 1, '']] }, false],
  ['another id', { id: 'cart-2' }, false],
])('paying for a cart that has %s by now', (_, differences, expected) => {
  expect(canBePaid(cart(), cart(differences))).toBe(expected)
})

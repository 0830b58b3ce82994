import { clampAmount } from './clampAmount'

test.each([
  ['', 0],
  ['12a', 12],
  ['1500', 1500],
  ['b7', 0],
  ['00012', 9999],
  ['-5', -5],
])('the typed amount "%s" is %i', (text, amount) => expect(clampAmount(text)).toBe(amount))

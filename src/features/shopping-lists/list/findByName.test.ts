import { findByName } from './findByName'

const names = ['Rucola', 'Colombard', 'Cola Zero', 'Weißbier hell', 'Crème fraîche', 'Pils (hell']

test.each([
  ['COLA', ['Cola Zero', 'Rucola']],
  ['hell weissb', ['Weißbier hell']],
  ['creme', ['Crème fraîche']],
  ['(hell', ['Pils (hell']],
  ['kolombart', ['Colombard']],
  ['weisbier', ['Weißbier hell']],
  ['gin', []],
  [' ', names],
])('"%s" finds %p', (term, found) => {
  expect(findByName(names, term, name => name)).toEqual(found)
})

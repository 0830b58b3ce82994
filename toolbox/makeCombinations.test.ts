import { makeCombinations } from './makeCombinations'

test('combinations hold every selection once, small ones first', () => {
  expect(makeCombinations([])).toEqual([])
  const found = makeCombinations(['a', 'b', 'c']).map(selection => selection.join(''))
  expect(found).toEqual(['a', 'b', 'c', 'ab', 'ac', 'bc', 'abc'])
})

import { sumUpVisit } from './visit'

// The list begins as a, b, c.
test.each([
  ['three additions', '+x +y +z', 'zyxabc', 3, 0, true],
  ['an addition that is taken back changes nothing, and counts as a removal', '+x -x', 'abc', 0, 1, false],
  ['a product that is put back stands elsewhere', '-a +a', 'abc', 1, 0, true],
  ['unless it was the last', '-c +c', 'cab', 1, 0, false],
  ['a failed addition', '+x +y', 'yabc', 1, 0, true],
  ['a failed removal', '-a', 'abc', 0, 0, false],
  ['a removal stands when putting it back fails', '-a +a', 'bc', 0, 1, true],
  ['an addition stands when taking it back fails', '+x -x', 'xabc', 1, 0, true],
  ["a colleague's changes", '', 'xab', 0, 0, false],
])('%s', (_name, pressed, listed, added, removed, isChanged) => {
  const presses = [...pressed.matchAll(/([+-])(\w)/g)].map(([, sign, directSku = '']) => ({
    directSku,
    isAddition: sign === '+',
  }))
  expect(sumUpVisit({ initial: new Set('abc'), listed: new Set(listed), presses })).toEqual({
    counters: { added, removed },
    isChanged,
  })
})

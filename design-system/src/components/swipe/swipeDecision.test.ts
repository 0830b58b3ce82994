import { swipeDecision } from './swipeDecision'

test.each([
  [-1, true, false],
  [-154, true, false],
  [-155, true, true],
  [0, false, false],
  [40, false, false],
])('a drag of %i over 124 px of buttons opens: %s, overshoots: %s', (translation, opens, overshoots) => {
  expect(swipeDecision(translation, 124, 360)).toEqual({ opens, overshoots })
})

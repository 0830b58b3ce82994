import { getCarouselPosition } from './getCarouselPosition'

test.each([
  ['on the first page', 0, 0, true],
  ['overscrolled before the first page', -30, 0, false],
  ['just left a page', 16, 0, true],
  ['a little further', 17, 0, false],
  ['almost half way', 194, 0, false],
  ['half way: the next page counts', 195, 1, false],
  ['about to arrive', 375, 1, true],
  ['on the last page', 1950, 5, true],
  ['overscrolled after the last page', 2200, 5, false],
])('%s', (_, x, page, isSettled) => {
  expect(getCarouselPosition(x, 390, 6)).toEqual({ page, isSettled })
})

import { badgeText } from './badgeText'

test.each([
  ['7', '7'],
  ['999', '999'],
  ['1000', '999+'],
  ['12345', '999+'],
])('a count of %s is shown as %s', (count, shown) => expect(badgeText(count)).toBe(shown))

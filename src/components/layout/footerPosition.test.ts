import { footerPosition } from './footerPosition'

test.each([
  ['with a tab bar', 60, 0, 40, { resting: 40, hidden: -100, above: 248 }],
  ['with a tab bar over the bar of the phone', 94, 34, 40, { resting: 40, hidden: -168, above: 214 }],
  ['without a tab bar', 0, 34, 24, { resting: 58, hidden: -58, above: 308 }],
])('a footer stands clear of what lies under it %s', (_, tabBarHeight, bottomInset, spaceBelow, expected) => {
  const position = footerPosition({ tabBarHeight, bottomInset, spaceBelow, spaceAboveKeyboard: 8 })
  expect({ ...position, above: position.above(300) }).toEqual(expected)
})

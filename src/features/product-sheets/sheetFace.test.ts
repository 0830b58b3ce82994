import { getSheetFace } from './sheetFace'

test.each([
  ['waits for its search, whatever became of the cart', { isAwaited: true, hasFailed: true }, 'loading'],
  ['has found nothing, or had nothing to search for', {}, 'error'],
  ['has its product, but no cart', { isFound: true, hasFailed: true }, 'error'],
  ['has all it needs', { isFound: true }, 'product'],
  ['waits for the line', { isAwaited: true, isOffline: true }, 'offline'],
  ['lost the line while it searched', { hasFailed: true, isOffline: true }, 'offline'],
  ['lost the line after it had its product', { isFound: true, hasFailed: true, isOffline: true }, 'product'],
])('a sheet that %s', (_, facts, face) => {
  const none = { isFound: false, isAwaited: false, hasFailed: false, isOffline: false }
  expect(getSheetFace({ ...none, ...facts })).toBe(face)
})

import { createMMKV } from 'react-native-mmkv'
// without its extension, this would be the browser's version
import { kv } from './keyValueStore.ts'

jest.mock('react-native-mmkv', () => {
  const texts = new Map([['amount', '12']])
  let hasRoom = false
  const store = {
    contains: (key: string) => texts.has(key),
    remove: (key: string) => hasRoom && texts.delete(key),
    trim: jest.fn(() => {
      hasRoom = true
    }),
  }
  return { createMMKV: () => store }
})

test('a confirmed amount is removed even from a full phone, or the next start would send it again', () => {
  kv.remove('amount')
  kv.remove('amount')
  expect(createMMKV().contains('amount')).toBe(false)
  expect(createMMKV().trim).toHaveBeenCalledTimes(1)
})

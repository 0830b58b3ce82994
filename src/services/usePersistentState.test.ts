import { kv } from '../platform/keyValueStore'
import { Storage } from './storage'
import { createPersistentState } from './usePersistentState'

jest.mock('./logging')

beforeEach(() => {
  jest.useFakeTimers()
  for (const key of kv.getAllKeys()) kv.remove(key)
})

function hold<T>(initialValue: T, follows = true) {
  const holder = createPersistentState<T>('key', initialValue, follows)
  return { ...holder, leave: holder.subscribe(() => undefined) }
}

test.each([
  ['{"a":1}', { a: 1 }],
  ['false', 'initial'],
  ['0', 'initial'],
  ['{damaged', 'initial'],
])('stored %s is read as %j', (text, value) => {
  Storage.setItem('key', text)
  expect(hold<unknown>('initial').get()).toEqual(value)
})

test('a burst of changes is written once, when it rests', () => {
  const { set } = hold(0)
  const written = jest.fn()
  kv.addListener(written)
  for (let change = 0; change < 25; change++) {
    set(count => count + 1)
    jest.advanceTimersByTime(400)
  }
  expect(written).not.toHaveBeenCalled()
  jest.advanceTimersByTime(100)
  expect(written).toHaveBeenCalledTimes(1)
  expect(Storage.getItem('key')).toBe('25')
})

test('who leaves early loses nothing', () => {
  const { set, leave } = hold('')
  set('late')
  leave()
  expect(Storage.getItem('key')).toBe('"late"')

  // so does a person who closes the page
  hold('').set('later')
  window.dispatchEvent(new Event('pagehide'))
  expect(Storage.getItem('key')).toBe('"later"')
})

test('others are followed until the first change of its own', () => {
  const [follower, reader] = [hold('start'), hold('start', false)]
  Storage.setItem('key', '"outside"')
  expect(follower.get()).toBe('outside')
  expect(reader.get()).toBe('start')
  Storage.removeItem('key')
  expect(follower.get()).toBe('outside')
  follower.set('mine')
  Storage.setItem('key', '"outside again"')
  expect(follower.get()).toBe('mine')
})

import { act, renderHook } from '@testing-library/react'
import { useStateWithAwait } from './useStateWithAwait'

/** Sets the values one after the other; gives which calls are over once everything was drawn. */
async function set(...values: boolean[]) {
  const { result, unmount } = renderHook(() => useStateWithAwait(false))
  const seen: boolean[] = []
  await act(async () => {
    for (const value of values) void result.current[1](value).then(() => seen.push(result.current[0]))
  })
  return { result, unmount, seen }
}

test('the wait is over when the value is on the screen', async () => {
  const { result, seen } = await set(true)
  expect(seen).toEqual([true])
  expect(result.current[0]).toBe(true)
})

test('no call waits for ever: not for the same value, not for one that was replaced, not after the screen', async () => {
  expect((await set(false)).seen).toEqual([false])
  expect((await set(true, false)).seen).toHaveLength(2)
  const { result, unmount } = await set(true)
  unmount()
  await expect(result.current[1](false)).resolves.toBeUndefined()
})

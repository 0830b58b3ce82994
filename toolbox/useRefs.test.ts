import { renderHook } from '@testing-library/react'
import { useRefs } from './useRefs'

test('an element is handed to all who hold it, and taken back from all', () => {
  const holder = { current: null as string | null }
  const tell = jest.fn()
  const { result, rerender } = renderHook(({ told }) => useRefs<string>(holder, told, null, undefined), {
    initialProps: { told: tell },
  })
  const first = result.current
  rerender({ told: tell })
  expect(result.current).toBe(first)

  const letGo = first('field')
  expect(holder.current).toBe('field')
  letGo?.()
  expect(holder.current).toBeNull()
  expect(tell.mock.calls).toEqual([['field'], [null]])

  rerender({ told: jest.fn() })
  expect(result.current).not.toBe(first)
})

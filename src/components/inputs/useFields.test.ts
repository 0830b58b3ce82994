import { act, renderHook } from '@testing-library/react'
import { useFieldValues } from './useFields'

test('a loaded text that is too long must be replaced, and loading again keeps what was typed', () => {
  const fields = { name: { maxLength: 4 }, note: { isOptional: true } } as const
  const { result, rerender } = renderHook(start => useFieldValues(fields, start), {
    initialProps: { name: 'Honig', note: '' },
  })
  expect(result.current).toMatchObject({ isValid: false, isChanged: false })
  act(() => result.current.onChange('name', 'Most'))
  rerender({ name: 'Honig', note: 'trüb' })
  expect(result.current).toMatchObject({
    values: { name: 'Most', note: 'trüb' },
    isValid: true,
    isChanged: true,
  })
})

test('a form that starts anew gives up what was typed only for other loaded texts', () => {
  const fields = { street: {}, city: {} }
  const { result, rerender } = renderHook(start => useFieldValues(fields, start, { startsAnew: true }), {
    initialProps: { street: 'Mondgasse', city: 'Fabelstadt' },
  })
  act(() => result.current.onChange('street', 'Uferweg'))
  rerender({ street: 'Mondgasse', city: 'Fabelstadt' })
  expect(result.current.values.street).toBe('Uferweg')
  rerender({ street: 'Mondgasse', city: 'Igelsee' })
  expect(result.current.values).toEqual({ street: 'Mondgasse', city: 'Igelsee' })
})

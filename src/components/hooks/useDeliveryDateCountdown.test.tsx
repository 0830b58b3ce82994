import { act, renderHook } from '@testing-library/react'
import { useDeliveryDateCountdown } from './useDeliveryDateCountdown'

afterEach(() => jest.useRealTimers())

function watch(now: string, deadLine?: string) {
  jest.useFakeTimers({ now: new Date(now) })
  let drawn = 0
  const view = renderHook(() => {
    drawn++
    return useDeliveryDateCountdown({ deadLine: deadLine ? new Date(deadLine) : undefined })
  })
  const wait = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds))
  const shown = () => {
    const { isInvalid, countdown } = view.result.current
    return isInvalid ? 'expired' : countdown
  }
  return { ...view, wait, shown, drawn: () => drawn }
}

test('a near deadline counts down with the clock on the wall, and expires with its minute', () => {
  const { wait, shown } = watch('2026-03-05T13:57:40.250', '2026-03-05T14:00')
  expect(shown()).toBe('00:03')
  wait(19749)
  expect(shown()).toBe('00:03')
  wait(1)
  expect(shown()).toBe('00:02')
  wait(60000)
  expect(shown()).toBe('00:01')
  wait(60000)
  expect(shown()).toBe('expired')
})

test('a far deadline redraws nothing until it is near, also over the clock change', () => {
  // 4 hours by the clock on the wall, 3 in truth
  const { wait, shown, drawn } = watch('2026-03-29T00:30', '2026-03-29T04:30')
  const before = drawn()
  wait(59 * 60000)
  expect([shown(), drawn()]).toEqual(['', before])
  wait(60000)
  expect(shown()).toBe('02:00')
})

test('all who watch share one timer, and it ends with the last of them', () => {
  const first = watch('2026-03-05T12:00', '2026-03-05T14:00')
  const second = renderHook(() => useDeliveryDateCountdown({ deadLine: new Date('2026-03-05T13:00') }))
  renderHook(() => useDeliveryDateCountdown({ deadLine: undefined }))
  expect(jest.getTimerCount()).toBe(1)
  first.unmount()
  expect(jest.getTimerCount()).toBe(1)
  second.unmount()
  expect(jest.getTimerCount()).toBe(0)
})

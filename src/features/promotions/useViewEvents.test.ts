import { act, renderHook } from '@testing-library/react'
import { useViewEvents } from './useViewEvents'

jest.useFakeTimers()

test.each([
  ['half a second is a view', 'show 500', [0]],
  ['less is none', 'show 499 hide 1000', []],
  ['each return is another', 'show 500 hide show 500', [0, 0]],
  ['a redraw is not', 'show 300 show 200 show 1000', [0]],
  ['what slides past is none', 'show 300 #1 300 #2 500', [2]],
  ['what slides into place out of sight is none', 'show 100 hide #1 1000', []],
  ['nor what began to slide in sight', 'show 100 slide hide #1 1000', []],
  ['only the first banner counts at a return', 'show #2 500 hide show 1000 #0 500', [2, 0]],
  ['a slot that goes takes its view along', 'show 300 leave 1000', []],
])('%s', (_name, steps, views) => {
  const seen: number[] = []
  const { result, rerender, unmount } = renderHook(
    isVisible => useViewEvents(isVisible, position => seen.push(position)),
    { initialProps: false },
  )
  let onScrollEnd: typeof result.current | undefined
  for (const step of steps.split(' ')) {
    if (step === 'show' || step === 'hide') rerender(step === 'show')
    else if (step === 'leave') unmount()
    else if (step === 'slide') onScrollEnd = result.current
    else if (step.startsWith('#')) act(() => (onScrollEnd ?? result.current)(Number(step.slice(1))))
    else jest.advanceTimersByTime(Number(step))
  }
  expect(seen).toEqual(views)
})

import { renderHook } from '@testing-library/react'
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native'
import { useRowsInPlace } from './useRowsInPlace'

const HEIGHT = 100
const scrollTo = (y: number) =>
  ({ nativeEvent: { contentOffset: { y } } }) as NativeSyntheticEvent<NativeScrollEvent>

/** Shows the rows from the given offset, then the next rows. Returns the offsets that were scrolled to. */
function changeRows(before: string, after: string, { offset = 0, isScrolling = false, isEnabled = true }) {
  jest.useFakeTimers()
  const offsets: number[] = []
  const list = {
    current: {
      getFirstVisibleIndex: () => Math.floor(offset / HEIGHT),
      getLayout: (index: number) =>
        index < 0 ? undefined : { x: 0, y: index * HEIGHT, width: HEIGHT, height: HEIGHT },
      scrollToOffset: (to: { offset: number }) => void offsets.push(to.offset),
    },
  }
  const onScroll = jest.fn()
  const { result, rerender } = renderHook(
    rows => useRowsInPlace({ list, rows, keyOf: row => row, isEnabled, onScroll }),
    { initialProps: [...before] },
  )
  result.current.onCommitLayoutEffect()
  result.current.onScroll(scrollTo(offset))
  // the time from the last scroll event until the next rows are rendered
  jest.advanceTimersByTime(isScrolling ? 400 : 1000)
  rerender([...after])
  result.current.onCommitLayoutEffect()
  for (const adjusted of offsets) result.current.onScroll(scrollTo(adjusted))
  expect(onScroll).toHaveBeenCalledTimes(1)
  // the user's own scrolling is reported, even to the same offset
  for (const y of [999, ...offsets]) result.current.onScroll(scrollTo(y))
  expect(onScroll).toHaveBeenCalledTimes(2 + offsets.length)
  return offsets
}

test.each([
  ['a row is inserted above', 'abcd', 'xabcd', { offset: 20 }, [120]],
  ['rows are inserted above and below', 'abcd', 'axybczd', { offset: 220 }, [420]],
  ['a row is removed above', 'abcd', 'bcd', { offset: 220 }, [120]],
  ['the next page is appended', 'abcd', 'abcdef', { offset: 220 }, []],
  ['the order has changed', 'abcd', 'cabd', {}, []],
  ['the first visible row was listed twice', 'cabcd', 'abcd', { offset: 320 }, [220]],
  ['the first row of all was listed twice', 'cabcd', 'abcd', {}, [0]],
  ['the first visible row is listed twice', 'abcd', 'cabcd', { offset: 220 }, []],
  ['a row above is no longer listed twice', 'cabcd', 'abcd', { offset: 120 }, [20]],
  ['a row is inserted above, and another is listed twice', 'cabcd', 'xcabcd', { offset: 220 }, [320]],
  ['the list is scrolling', 'abcd', 'xabcd', { offset: 220, isScrolling: true }, []],
  ['new rows should be seen', 'abcd', 'xabcd', { isEnabled: false }, []],
])('when %s, %s becomes %s', (_, before, after, options, offsets) => {
  expect(changeRows(before, after, options)).toEqual(offsets)
})

import { useEffect, useRef } from 'react'
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewProps } from 'react-native'

type DragEvents = Pick<ScrollViewProps, 'onScroll' | 'onScrollBeginDrag' | 'onScrollEndDrag'>

const REST = 100

/**
 * For scroll views and lists whose screen follows what fingers do: `<FlashList {...useDragEvents(events)} />`.
 * Browsers only tell that content moves, so here a drag lasts until it rests.
 */
export function useDragEvents({ onScroll, onScrollBeginDrag, onScrollEndDrag }: DragEvents): DragEvents {
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(rest.current), [])
  return {
    onScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
      if (rest.current === undefined) onScrollBeginDrag?.(event)
      onScroll?.(event)
      clearTimeout(rest.current)
      rest.current = setTimeout(() => {
        rest.current = undefined
        onScrollEndDrag?.(event)
      }, REST)
    },
  }
}

import { useEffect, useRef } from 'react'
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewProps } from 'react-native'

type DragEvents = Pick<ScrollViewProps, 'onScroll' | 'onScrollBeginDrag' | 'onScrollEndDrag'>

const REST = 100

/**
 * For scroll views and lists whose screen follows what fingers do: `<FlashList {...useDragEvents(events)} />`.
 * Browsers only tell that content moves. Here a drag ends when it rests, and the next one begins there. The keyboard
 * stays, because content also moves by itself while people type.
 */
export function useDragEvents({ onScroll, onScrollEndDrag }: DragEvents): DragEvents {
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(rest.current), [])
  return {
    onScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
      onScroll?.(event)
      clearTimeout(rest.current)
      rest.current = setTimeout(() => onScrollEndDrag?.(event), REST)
    },
  }
}

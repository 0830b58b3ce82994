import type { ScrollViewProps } from 'react-native'

type DragEvents = Pick<ScrollViewProps, 'onScroll' | 'onScrollBeginDrag' | 'onScrollEndDrag'>

/**
 * For scroll views and lists whose screen follows what fingers do: `<FlashList {...useDragEvents(events)} />`. A drag
 * also puts the keyboard away.
 */
export const useDragEvents = (
  events: DragEvents,
): Pick<ScrollViewProps, 'keyboardDismissMode'> & DragEvents => ({
  keyboardDismissMode: 'on-drag',
  ...events,
})

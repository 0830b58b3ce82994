import type { ScrollViewProps } from 'react-native'

type DragEvents = Pick<ScrollViewProps, 'onScroll' | 'onScrollBeginDrag' | 'onScrollEndDrag'>

/**
 * Drag events for scroll views and lists: `<FlashList {...useDragEvents(events)} />`. A drag also closes the
 * keyboard.
 */
export const useDragEvents = (
  events: DragEvents,
): Pick<ScrollViewProps, 'keyboardDismissMode'> & DragEvents => ({
  keyboardDismissMode: 'on-drag',
  ...events,
})

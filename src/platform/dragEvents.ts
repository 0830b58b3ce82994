import type { ScrollViewProps } from 'react-native'

type DragEvents = Pick<ScrollViewProps, 'onScroll' | 'onScrollBeginDrag' | 'onScrollEndDrag'>

/** For scroll views and lists whose screen follows what fingers do: `<FlashList {...useDragEvents(events)} />`. */
export const useDragEvents = (events: DragEvents): DragEvents => events

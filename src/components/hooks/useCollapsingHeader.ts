import { useState } from 'react'
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native'
import { useScrolling } from './useScrolling'

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>
type Options = { productCount: number; onScroll?: () => void }

/** A list of fewer products is no reason to make room. */
const MANY = 5

/** Title and delivery date make room while people read down the list, and come back when they look up. */
export function useCollapsingHeader({ productCount, onScroll }: Options) {
  const { setScrollPosition, setHeaderVisibility } = useScrolling()
  const [isTitleShown, setIsTitleShown] = useState(true)
  const [isDateExpanded, setIsDateExpanded] = useState(true)
  const isAtTop = ({ nativeEvent }: ScrollEvent) => nativeEvent.contentOffset.y <= 0

  return {
    isTitleShown,
    isDateExpanded,
    showTitle: () => setIsTitleShown(true),
    expandDate: () => setIsDateExpanded(true),
    foldDate: () => setIsDateExpanded(false),
    scrollEvents: {
      onScrollBeginDrag(event: ScrollEvent) {
        setScrollPosition(event.nativeEvent.contentOffset.y)
        if (!isAtTop(event)) setIsDateExpanded(false)
      },
      onScroll(event: ScrollEvent) {
        if (isAtTop(event)) setIsDateExpanded(true)
        onScroll?.()
      },
      onScrollEndDrag(event: ScrollEvent) {
        setHeaderVisibility(event.nativeEvent.contentOffset.y, productCount < MANY, setIsTitleShown)
        if (!isAtTop(event)) setIsDateExpanded(false)
      },
    },
  }
}

import { useEffect, useEffectEvent, useRef } from 'react'

/** So long a banner must be in view to count as seen. */
export const BANNER_VIEW_EVENT_DELAY = 500

/**
 * Reports each showing of a banner that lasts. Gives what to call when another one has slid into place. Of banners
 * that come into view, only the first counts; the others have counted when they slid there.
 */
export function useViewEvents(isVisible: boolean, onView: (position: number) => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const shown = useRef(0)
  const show = (position: number) => {
    shown.current = position
    clearTimeout(timer.current)
    if (isVisible) timer.current = setTimeout(() => onView(position), BANNER_VIEW_EVENT_DELAY)
  }

  const showFirst = useEffectEvent(() => shown.current === 0 && show(0))
  useEffect(() => {
    if (isVisible) showFirst()
    return () => clearTimeout(timer.current)
  }, [isVisible])
  return show
}

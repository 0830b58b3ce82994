import { useEffect, useEffectEvent, useRef, useState } from 'react'

/** So long a banner must be in view to count as seen. */
const BANNER_VIEW_EVENT_DELAY = 500

/**
 * Reports each showing of a banner that lasts. Gives what to call when another one has slid into place. Of banners
 * that come into view, only the first counts; the others have counted when they slid there.
 */
export function useViewEvents(isVisible: boolean, onView: (position: number) => void) {
  const [slide, setSlide] = useState({ position: 0 })
  const lastSlide = useRef(slide)
  const report = useEffectEvent(onView)
  useEffect(() => {
    const counts = slide !== lastSlide.current || slide.position === 0
    lastSlide.current = slide
    if (!isVisible || !counts) return
    const timer = setTimeout(() => report(slide.position), BANNER_VIEW_EVENT_DELAY)
    return () => clearTimeout(timer)
  }, [isVisible, slide])
  // the carousel calls the function that it had when the slide began, so this one must know nothing
  return (position: number) => setSlide({ position })
}

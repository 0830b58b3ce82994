import { type ComponentRef, type RefObject, useEffect, useEffectEvent } from 'react'
import type { View } from 'react-native'

/** So far the wheel turns, in px, to double the size. */
const DOUBLING = 400
/** Touchpads tell a pinch as very small turns, with the control key. */
const PINCH_DOUBLING = 70

/** The wheel stands in for the pinch. Over the area it neither scrolls nor zooms the page. */
export function useWheelZoom(
  area: RefObject<ComponentRef<typeof View> | null>,
  onZoom: (factor: number) => void,
) {
  const turn = useEffectEvent((event: WheelEvent) => {
    event.preventDefault()
    onZoom(2 ** (-event.deltaY / (event.ctrlKey ? PINCH_DOUBLING : DOUBLING)))
  })
  useEffect(() => {
    const element = area.current as unknown as HTMLElement | null
    const listener = (event: WheelEvent) => turn(event)
    element?.addEventListener('wheel', listener, { passive: false })
    return () => element?.removeEventListener('wheel', listener)
  }, [area])
}

/** Up to this distance in points, the carousel counts as resting on a page. */
const SNAP_TOLERANCE = 16

/** The page that is mostly visible at a scroll offset, and whether that is within `SNAP_TOLERANCE` of it. */
export function getCarouselPosition(x: number, width: number, count: number) {
  'worklet'
  const page = Math.min(Math.max(Math.round(x / width), 0), count - 1)
  return { page, isSettled: Math.abs(x - page * width) <= SNAP_TOLERANCE }
}

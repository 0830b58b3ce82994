/** Nearer than this the carousel counts as standing on a page. */
const NEAR = 16

/** The page that fills most of the window at a scroll offset, and whether the carousel rests on it. */
export function pageAt(x: number, width: number, count: number) {
  'worklet'
  const page = Math.min(Math.max(Math.round(x / width), 0), count - 1)
  return { page, isNear: Math.abs(x - page * width) <= NEAR }
}

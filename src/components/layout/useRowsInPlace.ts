import type { FlashListProps, FlashListRef } from '@shopify/flash-list'
import { type RefObject, useEffectEvent, useLayoutEffect, useRef } from 'react'
import type { ScrollViewProps } from 'react-native'

type RowsInPlaceOptions<Row> = Pick<ScrollViewProps, 'onScroll'> & {
  list: RefObject<Pick<FlashListRef<Row>, 'getFirstVisibleIndex' | 'getLayout' | 'scrollToOffset'> | null>
  rows: readonly Row[]
  keyOf: (row: Row) => string
  /** `false` while new rows at the top should be visible, or while the rows belong to an outdated search. */
  isEnabled: boolean
}
type ListHandlers<Row> = Required<Pick<FlashListProps<Row>, 'onScroll' | 'onCommitLayoutEffect'>>

/**
 * After this time without a scroll event, the list has stopped. A slow phone takes almost as long to render new
 * rows, and reports no scrolling meanwhile. An adjustment would then stop the list and throw it back.
 */
const SCROLL_END_DELAY_MS = 500

/**
 * Keeps the visible rows in place when others are inserted or removed above them, so that a tap hits the
 * intended row. `FlashList` has an option for this, but with it the list would also follow a row into a new
 * order, and scrolling to the top could be interrupted.
 *
 * Returns the scroll offset, and handlers for the list. `onScroll` isn't called for these adjustments, because
 * browsers report them like the user's scrolling.
 */
export function useRowsInPlace<Row>({
  list,
  rows,
  keyOf,
  isEnabled,
  onScroll,
}: RowsInPlaceOptions<Row>): ListHandlers<Row> & { scrollOffset: RefObject<number> } {
  /**
   * Before a change, the first visible row that is listed only once. Set until the list has laid out the new rows.
   */
  const firstVisible = useRef<{ uniqueKeys: string[]; index: number; key: string; y: number }>(undefined)
  const scrollOffset = useRef(0)
  const lastScrollTime = useRef(Number.NEGATIVE_INFINITY)
  /** The offset to which the list was adjusted. Undefined once the user has scrolled. */
  const adjustedOffset = useRef<number>(undefined)

  const recordFirstVisible = useEffectEvent((shown: readonly Row[]) => {
    const uniqueKeys = findUniqueKeys(shown.map(keyOf))
    const start = list.current?.getFirstVisibleIndex() ?? -1
    const index = shown.findIndex((row, place) => place >= start && uniqueKeys.includes(keyOf(row)))
    const row = start < 0 ? undefined : shown[index]
    const layout = row && list.current?.getLayout(index)
    firstVisible.current = layout && { uniqueKeys, index, key: keyOf(row), y: layout.y }
  })
  // the cleanup runs before the list lays out the next rows
  useLayoutEffect(() => () => recordFirstVisible(isEnabled ? rows : []), [rows, isEnabled])

  return {
    scrollOffset,
    onCommitLayoutEffect() {
      const before = firstVisible.current
      firstVisible.current = undefined
      const hasKey = (row: Row | undefined) => row && keyOf(row) === before?.key
      if (!before || !isEnabled || hasKey(rows[before.index])) return
      const layout = list.current?.getLayout(rows.findIndex(hasKey))
      const isScrolling = performance.now() - lastScrollTime.current < SCROLL_END_DELAY_MS
      if (!layout || isScrolling) return
      const uniqueKeys = findUniqueKeys(rows.map(keyOf))
      if (!uniqueKeys.includes(before.key) || !hasSameOrder(before.uniqueKeys, uniqueKeys)) return
      const offset = Math.max(0, scrollOffset.current + layout.y - before.y)
      const adjust = () => list.current?.scrollToOffset({ offset, animated: false })
      adjustedOffset.current = offset
      adjust()
      // Android scrolls before it mounts the new rows, so at the end of the list it can't scroll far enough yet
      requestAnimationFrame(adjust)
    },
    onScroll(event) {
      const offset = event.nativeEvent.contentOffset.y
      scrollOffset.current = offset
      // ignores the event of the adjustment itself, whose offset browsers round
      if (adjustedOffset.current !== undefined && Math.abs(offset - adjustedOffset.current) < 1) return
      adjustedOffset.current = undefined
      lastScrollTime.current = performance.now()
      onScroll?.(event)
    },
  }
}

/**
 * Leaves out the keys that are listed several times. The catalogue may list a sponsored product twice, and after a
 * change it isn't known which of its rows is which.
 */
function findUniqueKeys(keys: readonly string[]) {
  const lastPlaces = new Map(keys.map((key, place) => [key, place]))
  const repeated = new Set(keys.filter((key, place) => lastPlaces.get(key) !== place))
  return keys.filter(key => !repeated.has(key))
}

/** Whether the keys that both arrays contain have the same order in both. */
function hasSameOrder(before: readonly string[], after: readonly string[]) {
  const places = new Map(before.map((key, place) => [key, place]))
  const common = after.flatMap(key => places.get(key) ?? [])
  return common.every((place, index) => place >= (common[index - 1] ?? 0))
}

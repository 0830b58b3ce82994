import { createContext, Fragment, type ReactNode, use } from 'react'
import type { SharedValue } from 'react-native-reanimated'

/** How much the open row uncovers, and how far it has been swiped: with both a button's colour follows the finger. */
type Swipe = { buttonsPanOverlayWidth: number; animatedRef: SharedValue<number> }

/** Draws one of the buttons behind a row. */
export type SwipeAction = (swipe: Swipe) => ReactNode

const CloseRow = createContext<(() => void) | undefined>(undefined)

/** The buttons behind a row. */
export function SwipeActions({
  actions,
  closeRow,
  ...swipe
}: Swipe & { actions: SwipeAction[]; closeRow: () => void }) {
  return (
    <CloseRow value={closeRow}>
      {actions.map((draw, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a button is its place behind the row
        <Fragment key={index}>{draw(swipe)}</Fragment>
      ))}
    </CloseRow>
  )
}

/** The press of a button behind a row: the row slides shut, whatever comes of it. */
export function useSwipeActionPress(onPress?: () => void) {
  const closeRow = use(CloseRow)
  return () => {
    closeRow?.()
    onPress?.()
  }
}

export type SheetFace = 'loading' | 'offline' | 'error' | 'product'

type Facts = {
  isFound: boolean
  /** The search has yet to give its first answer, or a cart that failed is read again. */
  isAwaited: boolean
  /** The search or the cart. */
  hasFailed: boolean
  isOffline: boolean
}

/** What a product's sheet shows. Offline nothing is on its way and trying again won't help; what is known stays. */
export function getSheetFace({ isFound, isAwaited, hasFailed, isOffline }: Facts): SheetFace {
  if (isOffline) return isFound ? 'product' : 'offline'
  if (isAwaited) return 'loading'
  return isFound && !hasFailed ? 'product' : 'error'
}

import { onlineManager } from '@tanstack/react-query'
import { askForCart, type CartReading, markCartAsOutdated } from './cartUpdates'

const PAUSE = 5000

/**
 * Has a cart that couldn't be read read again, as soon as the service answers. Screens hear nothing of the tries before:
 * they have told of the failure once, and keep offering their own way to try again. Gives the function that stops it.
 */
export function readUntilKnown(reading: CartReading): () => void {
  let isWanted = true
  let timer = setTimeout(ask, PAUSE)

  async function ask() {
    const isBack = onlineManager.isOnline() && (await askForCart(reading).catch(() => undefined))
    if (!isWanted) return
    if (isBack) markCartAsOutdated(reading)
    else timer = setTimeout(ask, PAUSE)
  }

  return () => {
    isWanted = false
    clearTimeout(timer)
  }
}

import { onlineManager } from '@tanstack/react-query'
import { queryClient } from '../queryClient'
import { type CartReading, cartQuery } from './cartUpdates'

const PAUSE = 5000

/**
 * Asks for a cart that couldn't be read until it can. Screens hear of the success alone: they have told of the failure
 * once, and keep offering their own way to try again. Gives the function that stops it.
 */
export function readUntilKnown(reading: CartReading): () => void {
  const { queryKey, queryFn } = cartQuery(reading)
  let isWanted = true
  let timer = setTimeout(ask, PAUSE)

  async function ask() {
    const cart = onlineManager.isOnline() && (await queryFn().catch(() => undefined))
    if (!isWanted) return
    if (cart) queryClient.setQueryData(queryKey, known => known ?? cart)
    else timer = setTimeout(ask, PAUSE)
  }

  return () => {
    isWanted = false
    clearTimeout(timer)
  }
}

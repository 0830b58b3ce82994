import type { Product } from '@brenvo/api-client'
import { useLayoutEffect, useRef, useState } from 'react'
import type { CartPair } from '../../data/cart/cartDocument'
import { cartUpdates } from '../../data/cart/cartUpdates'
import type { SyncFlags } from '../../services/monitoringQueue'

export type CartItemChange = {
  directSku: string
  /** Below 0 counts as 0: a stepper whose field was left empty says -1. */
  newAmount: number
  /** The cart on screen has no row of the product yet. */
  shouldAdd?: boolean
  /** What the new row shows. */
  productToAdd?: Product
  salesUnitId?: string
}

type Options = CartPair & {
  /** yyyy-MM-dd, at merchants whose prices depend on it. */
  deliveryDate?: string
  /**
   * Hears how the cart stands once nothing of it is under way. Only `ERROR` is worth a word to the person: the cart
   * on screen has been put right by then, or is about to be.
   */
  onCartUpdateSettled?: (flag: SyncFlags) => void
}

/**
 * The way of every tapped amount into the cart, also offline. The function stays the same for good and always acts for
 * the cart that the screen shows now, so rows can hold on to it.
 */
export function useUpdateCartItemOffline(options: Options): (change: CartItemChange) => void {
  const newest = useRef(options)
  useLayoutEffect(() => {
    newest.current = options
  })
  const [updateCartItem] = useState(() => ({ newAmount, salesUnitId, ...change }: CartItemChange) => {
    const { onCartUpdateSettled, ...cart } = newest.current
    const attributes = { amount: Math.max(0, newAmount), salesUnit: salesUnitId }
    cartUpdates.change({ ...cart, ...change, attributes }, flag => onCartUpdateSettled?.(flag))
  })
  return updateCartItem
}

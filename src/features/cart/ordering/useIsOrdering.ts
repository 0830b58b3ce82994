import { useSyncExternalStore } from 'react'
import type { CartPair } from '../../../data/cart/cartDocument'
import { orderPlacement } from './orderPlacement'

/** From the press on the order button until it is known what became of the order. */
export const useIsOrdering = (cart: CartPair): boolean =>
  useSyncExternalStore(orderPlacement.subscribe, () => orderPlacement.isRunning(cart))

import { type ReactNode, useEffect } from 'react'
import type { SelectedCart } from '../../data/cart/cartDocument'
import { readUntilKnown } from '../../data/cart/readUntilKnown'
import { isUnanswered, statusOf } from '../../data/queryClient'
import { createFieldContext } from '../../services/fieldContext'
import { stableEmptyArray } from '../../utils/constants'
import { SteppersRest } from '../products/stepper/SteppersRest'
import { useIsOrdering } from './ordering/useIsOrdering'
import { useActiveCart } from './useActiveCart'
import { useActiveCartQuery } from './useActiveCartQuery'

type CartItem = SelectedCart['cartItems'][number]
type BySku = Readonly<Record<string, CartItem | undefined>>

const [Provider, useFields] = createFieldContext<BySku>('CartItems')

/**
 * Tells all screens what the cart holds of a product; a tap redraws the tapped row alone. Steppers send totals, so they
 * rest while nobody knows from where to count, and while an order is placed: the total would land in the next cart.
 */
export function CartItemsProvider({ children }: { children: ReactNode }) {
  const cart = useActiveCart()
  const { data, error } = useActiveCartQuery()
  const isOrdering = useIsOrdering(cart)
  // one that is known from before may be of another day, or be ordered by now
  useEffect(() => (error && isPassingFailure(error) ? readUntilKnown(cart) : undefined), [error, cart])

  return (
    <SteppersRest value={!data || isOrdering}>
      <Provider value={bySku(data?.cartItems ?? stableEmptyArray)}>{children}</Provider>
    </SteppersRest>
  )
}

const isPassingFailure = (error: unknown) => isUnanswered(error) || statusOf(error) === 500

/** Of several rows with one product the first counts. */
function bySku(items: readonly CartItem[]): BySku {
  const found: Record<string, CartItem> = {}
  for (const item of items) found[item.product.directSku] ??= item
  return found
}

/** What the cart holds of a product, if it does. */
export const useCartItem = (directSku: string) => useFields([directSku])[directSku]

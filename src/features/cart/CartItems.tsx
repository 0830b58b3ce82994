import type { ReactNode } from 'react'
import type { SelectedCart } from '../../data/cart/cartDocument'
import { useBusinessGetCartByBusinessUnitsWithProducts } from '../../data/cart/cartHooks'
import { createFieldContext } from '../../services/fieldContext'
import { stableEmptyArray } from '../../utils/constants'
import { useMerchantContext } from '../merchants/MerchantContext'
import { useActiveCart } from './useActiveCart'

type CartItem = SelectedCart['cartItems'][number]
type BySku = Readonly<Record<string, CartItem | undefined>>

const [Provider, useFields] = createFieldContext<BySku>('CartItems')

/** Tells the rows of a product list what the cart holds of them. A tap redraws the tapped row alone. */
export function CartItemsProvider({ children }: { children: ReactNode }) {
  const { merchantHasDeliveryDates } = useMerchantContext(['merchantHasDeliveryDates'])
  const cart = useBusinessGetCartByBusinessUnitsWithProducts({ ...useActiveCart(), merchantHasDeliveryDates })
  return <Provider value={bySku(cart.data?.cartItems ?? stableEmptyArray)}>{children}</Provider>
}

/** Of several rows with one product the first counts. */
function bySku(items: readonly CartItem[]): BySku {
  const found: Record<string, CartItem> = {}
  for (const item of items) found[item.product.directSku] ??= item
  return found
}

/** What the cart holds of a product, if it does. */
export const useCartItem = (directSku: string) => useFields([directSku])[directSku]

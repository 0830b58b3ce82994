import type { SelectedCart } from '../../../data/cart/cartDocument'
import { isProductDisabled } from '../../products/productTags'

type CartItems = SelectedCart['cartItems']

/** How many rows can't be ordered. */
export const getInactiveProductCount = (cartItems: CartItems): number =>
  cartItems.filter(({ product }) => isProductDisabled({ tags: product.flags, active: product.active })).length

/** The partner takes a cart whole or not at all; other merchants leave out what they don't have. */
export function isDisabledByInactiveProducts(
  cartItems: CartItems,
  merchantHasDeliveryDates: boolean,
): boolean {
  const count = getInactiveProductCount(cartItems)
  return merchantHasDeliveryDates ? count > 0 : count === cartItems.length
}

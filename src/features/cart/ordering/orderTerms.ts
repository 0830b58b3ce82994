import type { SelectedCart } from '../../../data/cart/cartDocument'

/** What a cart shows and its order doesn't name. The service can't tell that it looked different on screen. */
export type OrderTerms = {
  cartId: string
  useCredit: boolean
  /** By product. */
  salesUnits: Record<string, string>
}

export const termsOf = ({ cartID, cartItems, cartSummary }: SelectedCart): OrderTerms => ({
  cartId: cartID,
  useCredit: Boolean(cartSummary.useCredit),
  salesUnits: Object.fromEntries(
    cartItems.map(({ product, salesUnitId }) => [product.directSku, salesUnitId]),
  ),
})

/**
 * Whether the service would take the order, and make something else of it than was shown. Other rows, amounts and
 * carts it refuses by itself; that is how an earlier order whose answer got lost is found.
 */
export function haveTermsChanged(shown: OrderTerms, fresh: SelectedCart): boolean {
  const { cartId, useCredit, salesUnits } = termsOf(fresh)
  if (cartId !== shown.cartId) return false
  const hasOtherUnit = (sku: string) => sku in salesUnits && salesUnits[sku] !== shown.salesUnits[sku]
  return useCredit !== shown.useCredit || Object.keys(shown.salesUnits).some(hasOtherUnit)
}

/** Nobody pays another sum than he saw, nor for a cart that the service won't take. */
export const canBePaid = (shown: SelectedCart, fresh: SelectedCart): boolean =>
  shown.cartID === fresh.cartID &&
  totalOf(shown)?.value === totalOf(fresh)?.value &&
  shown.cartItems.length === fresh.cartItems.length &&
  shown.cartItems.every(({ product, amount }) =>
    fresh.cartItems.some(item => item.product.directSku === product.directSku && item.amount === amount),
  )

export const totalOf = ({ cartSummary }: SelectedCart) => cartSummary.priceSummary?.totalGross

import type { SelectedCart } from '../../../data/cart/cartDocument'

/** What a cart shows and its order doesn't name. The service can't tell that it looked different on screen. */
export type OrderTerms = {
  cartId: string
  useCredit: boolean
  /** By product. */
  salesUnits: Record<string, string>
  /** Only where it is paid online. Elsewhere the invoice is binding. */
  total?: number
}

export const termsOf = (cart: SelectedCart, { isPaidOnline = false } = {}): OrderTerms => ({
  cartId: cart.cartID,
  useCredit: Boolean(cart.cartSummary.useCredit),
  salesUnits: Object.fromEntries(
    cart.cartItems.map(({ product, salesUnitId }) => [product.directSku, salesUnitId]),
  ),
  total: isPaidOnline ? totalOf(cart)?.value : undefined,
})

/**
 * Whether the service would make something else of the order than was shown; other rows and amounts it refuses by
 * itself. A cart with another id has been ordered: by a colleague, unless an own order `isInDoubt`. Sending finds that one.
 */
export function haveTermsChanged(shown: OrderTerms, fresh: SelectedCart, isInDoubt: boolean): boolean {
  const { cartId, useCredit, salesUnits, total } = termsOf(fresh, { isPaidOnline: shown.total !== undefined })
  if (cartId !== shown.cartId) return !isInDoubt
  const hasOtherUnit = (sku: string) => sku in salesUnits && salesUnits[sku] !== shown.salesUnits[sku]
  return (
    total !== shown.total || useCredit !== shown.useCredit || Object.keys(shown.salesUnits).some(hasOtherUnit)
  )
}

/** Nobody pays for a cart that the service won't take. */
export const canBePaid = (shown: SelectedCart, fresh: SelectedCart): boolean =>
  shown.cartID === fresh.cartID &&
  shown.cartItems.length === fresh.cartItems.length &&
  shown.cartItems.every(({ product, amount }) =>
    fresh.cartItems.some(item => item.product.directSku === product.directSku && item.amount === amount),
  )

export const totalOf = ({ cartSummary }: SelectedCart) => cartSummary.priceSummary?.totalGross

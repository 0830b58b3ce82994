import type { Product } from '@brenvo/api-client'

/**
 * The sales unit that the stepper in the product details counts: the one in the cart, else the product's own
 * `salesUnit` if it has a price (often it is just a description), else the first one with a price. If no unit
 * has a price, it is always `salesUnit`.
 */
export function getSalesUnitToOrder(
  { price, salesUnit }: Pick<Product, 'price' | 'salesUnit'>,
  unitInCart: string | undefined,
): string {
  const ids = price?.salesUnits?.map(({ salesUnitId }) => salesUnitId).filter(Boolean) ?? []
  const [first] = ids
  if (!first) return salesUnit ?? ''
  return unitInCart || (ids.find(id => id === salesUnit) ?? first)
}

import type { Product } from '@brenvo/api-client'

/**
 * The unit in which the one stepper of the details counts. Where units have prices it must be one of them, and the one
 * that the cart holds already: a product's own `salesUnit` is then mostly a mere description.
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

import type { Price, Product } from '@brenvo/api-client'
import { ITEM_IS_NOT_IN_THE_CART_AMOUNT } from '../../../utils/constants'

/** How the cart holds a product. An entry of `SelectedCart` will do. */
export type MappedCartItem = { amount?: number; salesUnitId?: string; price?: Price }

/** The amount per sales unit; -1 while the cart holds the product in another one. */
export type SalesUnitAmountState = Readonly<Record<string, number>>

/** A cart holds a product in one unit: the others are locked until that one is back at 0. */
export function getSalesUnitAmounts(
  { price }: Pick<Product, 'price'>,
  { amount, salesUnitId: held }: MappedCartItem = {},
): SalesUnitAmountState {
  if (!amount || amount < 0) return {}
  const ids = price?.salesUnits?.map(({ salesUnitId }) => salesUnitId).filter(Boolean) ?? []
  return Object.fromEntries(ids.map(id => [id, id === held ? amount : ITEM_IS_NOT_IN_THE_CART_AMOUNT]))
}

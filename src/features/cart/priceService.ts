import type { Product, Resource, ShoppingListItem } from '@brenvo/api-client'
import { type RouteName, Routes } from '../../navigation/routes'

/** Search hits from the catalogue, items from a shopping list. */
export type ShownProducts = readonly Resource<{ data: Product } | ShoppingListItem>[]

/** Whether the partner's price service answers, as far as a screen's products tell. */
export function isPriceServiceDown(from: RouteName, products: ShownProducts): boolean {
  if (from !== Routes.ASSORTMENT && from !== Routes.SHOPPING_LIST_SCREEN) return false
  return products.some(({ attributes }) => {
    const product = 'data' in attributes ? attributes.data : attributes.product
    return product?.price?.apiAvailable !== true
  })
}

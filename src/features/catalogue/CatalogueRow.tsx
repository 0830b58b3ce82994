import type { Product } from '@brenvo/api-client'
import { productHasPrices } from '../../utils/productHasPrices'
import { useCartItem } from '../cart/CartItems'
import type { CartItemChange } from '../cart/useUpdateCartItemOffline'
import {
  ListItemWithSalesUnits,
  type ListItemWithSalesUnitsProps,
} from '../products/rows/ListItemWithSalesUnits'
import { AssortmentCatalogueTile } from './AssortmentCatalogueTile'

export type CatalogueRowProps = Omit<
  ListItemWithSalesUnitsProps,
  'mappedCartItem' | 'handleItemValueChange'
> & { onChangeAmount: (change: CartItemChange) => void; areOwnProducts?: boolean }

/** A product of the catalogue with what the cart holds of it. */
export function CatalogueRow({ onChangeAmount, areOwnProducts, ...row }: CatalogueRowProps) {
  const inCart = useCartItem(row.item.directSku)
  const shouldAdd = !inCart
  const changeAmount = (change: CartItemChange) => onChangeAmount({ ...change, shouldAdd })
  return hasSalesUnitRow(row.item, row.merchantHasDeliveryDates) ? (
    <ListItemWithSalesUnits {...row} mappedCartItem={inCart} handleItemValueChange={changeAmount} />
  ) : (
    <AssortmentCatalogueTile
      {...row}
      isOwnProduct={areOwnProducts}
      itemCartAmount={inCart?.amount}
      handleItemValueChange={changeAmount}
    />
  )
}

/** Products without prices are tiles, except where prices may just be missing for the day. */
export const hasSalesUnitRow = ({ price }: Pick<Product, 'price'>, merchantHasDeliveryDates = false) =>
  merchantHasDeliveryDates || productHasPrices(price)

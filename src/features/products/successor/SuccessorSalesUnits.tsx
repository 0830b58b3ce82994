import type { Product } from '@brenvo/api-client'
import { useCartItem } from '../../cart/CartItems'
import { ProductSalesUnits } from '../rows/ProductSalesUnits'
import { usePrepareSalesUnits } from '../rows/usePrepareSalesUnits'
import { useRowAmounts } from '../rows/useRowAmounts'

/** The lines of a product as its row in the catalogue has them, with what the cart holds of it. */
export function SuccessorSalesUnits({ product }: { product: Product }) {
  const inCart = useCartItem(product.directSku)
  const { onChangeAmount, deliveryDate, merchantHasDeliveryDates, numberFormatOptions, ...on } =
    useRowAmounts()
  const units = usePrepareSalesUnits({
    item: product,
    mappedCartItem: inCart,
    deliveryDate,
    merchantHasDeliveryDates,
    numberFormatOptions,
  })
  return (
    <ProductSalesUnits
      item={product}
      units={units}
      disabled={units.isItemDisabledBasedOnDeadlineAndTags || !product.price?.salesUnits?.length}
      merchantHasDeliveryDates={merchantHasDeliveryDates}
      on={{ ...on, handleItemValueChange: change => onChangeAmount({ ...change, shouldAdd: !inCart }) }}
    />
  )
}

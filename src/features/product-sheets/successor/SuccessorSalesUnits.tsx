import type { Product } from '@brenvo/api-client'
import { useCartItem } from '../../cart/CartItems'
import { useRowAmounts } from '../../cart/useRowAmounts'
import { ProductSalesUnits } from '../../products/rows/ProductSalesUnits'
import { usePrepareSalesUnits } from '../../products/rows/usePrepareSalesUnits'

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

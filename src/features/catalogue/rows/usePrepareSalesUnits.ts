import type { Price, Product } from '@brenvo/api-client'
import { ITEM_IS_NOT_IN_THE_CART_AMOUNT } from '../../../utils/constants'
import type { DeliveryDate } from '../../../utils/deliveryDates'
import type { PriceFormat } from '../../../utils/formatPrice'
import { isProductDisabled } from '../productTags'
import type { SalesUnitAmountState } from '../salesUnits/SalesUnits'
import { buildSalesUnit, type PreparedSalesUnit } from '../salesUnits/salesUnitTexts'
import { useOrderDeadline } from './useOrderDeadline'

/** How the cart holds a product. An entry of `SelectedCart` will do. */
export type MappedCartItem = { amount?: number; salesUnitId?: string; price?: Price }

type Inputs = {
  item: Product
  mappedCartItem: MappedCartItem | undefined
  deliveryDate: DeliveryDate | undefined
  merchantHasDeliveryDates: boolean | undefined
  numberFormatOptions: PriceFormat | undefined
}

/** What the lines of a product's sales units show, and whether they can be used. */
export function usePrepareSalesUnits({ item, mappedCartItem, numberFormatOptions, ...day }: Inputs) {
  const { deadlineExceeded, productDeadlineMessage, invalidateItemsLocally } = useOrderDeadline({
    product: item,
    ...day,
  })
  const { baseUnit, currencyCode, salesUnits } = item.price ?? {}
  const preparedSalesUnits = (mappedCartItem?.price?.salesUnits ?? salesUnits ?? []).map(
    (unit): PreparedSalesUnit => ({
      ...unit,
      ...buildSalesUnit(unit, { baseUnit, currencyCode, numberFormatOptions }),
    }),
  )
  return {
    productDeadlineMessage,
    invalidateItemsLocally,
    preparedSalesUnits,
    mappedAmountValue: deadlineExceeded ? {} : getSalesUnitAmounts(item, mappedCartItem),
    isItemDisabledBasedOnDeadlineAndTags:
      deadlineExceeded || isProductDisabled({ tags: item.flags, active: item.active }),
  }
}

/** A cart holds a product in one unit: the others are locked until that one is back at 0. */
export function getSalesUnitAmounts(
  { price }: Pick<Product, 'price'>,
  { amount, salesUnitId: held }: MappedCartItem = {},
): SalesUnitAmountState {
  if (!amount || amount < 0) return {}
  const ids = price?.salesUnits?.map(({ salesUnitId }) => salesUnitId).filter(Boolean) ?? []
  return Object.fromEntries(ids.map(id => [id, id === held ? amount : ITEM_IS_NOT_IN_THE_CART_AMOUNT]))
}

import type { Product } from '@brenvo/api-client'
import { reportAmount } from '../productAnalytics'
import { type LineAmount, SalesUnits } from '../salesUnits/SalesUnits'
import type { usePrepareSalesUnits } from './usePrepareSalesUnits'

/** A use of a row's stepper, after the amount itself has been reported. */
export type RowAmount = LineAmount & { product: Product }

export type AmountHandlers = {
  handleItemValueChange: (change: {
    directSku: string
    newAmount: number
    productToAdd: Product
    salesUnitId: string
  }) => void
  onBlurTextInput: (change: RowAmount) => void
  onPressIncrementProductAmount: (change: RowAmount) => void
  onPressDecrementProductAmount: (change: RowAmount) => void
}

type Props = {
  item: Product
  units: ReturnType<typeof usePrepareSalesUnits>
  disabled: boolean
  merchantHasDeliveryDates: boolean | undefined
  on: AmountHandlers
  onFocusTextInput?: () => void
}

/** The lines on which a product is ordered, in a row or in a sheet. Whatever they tell names the product. */
export function ProductSalesUnits({ item, units, merchantHasDeliveryDates, on, ...rest }: Props) {
  if (units.preparedSalesUnits.length === 0) return null
  const withProduct = (listener: (change: RowAmount) => void) => (change: LineAmount) =>
    listener({ ...change, product: item })
  return (
    <SalesUnits
      {...rest}
      itemDirectSku={item.directSku}
      productName={item.name}
      salesUnits={units.preparedSalesUnits}
      salesUnitState={units.mappedAmountValue}
      checkForActionValidity={merchantHasDeliveryDates}
      deadline={item.price?.orderDeadline}
      onInvalidQuantityAction={units.invalidateItemsLocally}
      onAmountChange={(newAmount, directSku, salesUnitId) => {
        on.handleItemValueChange({ directSku, newAmount, productToAdd: item, salesUnitId })
        reportAmount(item, newAmount)
      }}
      onBlurTextInput={withProduct(on.onBlurTextInput)}
      onIncrementProductAmountPress={withProduct(on.onPressIncrementProductAmount)}
      onDecrementProductAmountPress={withProduct(on.onPressDecrementProductAmount)}
    />
  )
}

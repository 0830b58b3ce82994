import type { Product } from '@brenvo/api-client'
import { useState } from 'react'
import { View } from 'react-native'
import { theme } from '../../../theme/theme'
import { useCartItem } from '../../cart/CartItems'
import { useChangeAmount } from '../../cart/useChangeAmount'
import { reportAmount } from '../../products/productAnalytics'
import { AmountControlModal } from '../../products/stepper/AmountControlModal'
import { TrackAmountAction, useTrackProductAmount } from '../../products/useTrackProductAmount'
import { getSalesUnitToOrder } from './salesUnitToOrder'

/** Shows what the cart holds of a product, and changes it. */
export function DetailsStepper({ product }: { product: Product }) {
  const { directSku } = product
  const inCart = useCartItem(directSku)
  const currentAmount = inCart?.amount ?? 0
  // at 0 the cart forgets the unit, and nobody sees here in which one the next tap would count
  const [countedUnit, setCountedUnit] = useState<string>()
  const salesUnitId = getSalesUnitToOrder(product, inCart?.salesUnitId || countedUnit)
  const changeAmount = useChangeAmount({ text: 'global.unexpectedError', screenWithTabbar: false })
  const { handleProductAmountAction } = useTrackProductAmount()
  const track = (action: TrackAmountAction) => (amount: number) =>
    handleProductAmountAction({ action, amount, product, selectedSalesUnitId: salesUnitId })

  return (
    <View style={theme.styles.flex}>
      <AmountControlModal
        currentAmount={currentAmount}
        onValueChange={newAmount => {
          if (newAmount === currentAmount) return
          setCountedUnit(salesUnitId)
          changeAmount({ directSku, newAmount, salesUnitId, shouldAdd: !inCart, productToAdd: product })
          reportAmount(product, newAmount)
        }}
        onPressIncrementProductAmount={track(TrackAmountAction.INCREMENT)}
        onPressDecrementProductAmount={track(TrackAmountAction.DECREMENT)}
      />
    </View>
  )
}

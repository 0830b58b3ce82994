import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { theme } from '../../../theme/theme'
import { ITEM_IS_NOT_IN_THE_CART_AMOUNT } from '../../../utils/constants'
import type { PriceFormat } from '../../../utils/formatPrice'
import { SalesUnit } from './SalesUnit'
import type { SalesUnitAmountState } from './salesUnitAmounts'
import { type BaseUnit, buildSalesUnit, type PreparedSalesUnit, type PricedUnit } from './salesUnitTexts'

/** What a line's stepper tells once a finger or the keyboard is done. */
export type LineAmount = { amount: number; selectedSalesUnitId?: string }

type Shared = {
  itemDirectSku: string
  productName: string
  disabled?: boolean
  onAmountChange: (newAmount: number, directSku: string, salesUnitId: string) => void
  onBlurTextInput?: (change: LineAmount) => void
  onFocusTextInput?: () => void
  onIncrementProductAmountPress?: (change: LineAmount) => void
  onDecrementProductAmountPress?: (change: LineAmount) => void
  /** Refuse changes once `deadline` has passed. */
  checkForActionValidity?: boolean
  deadline?: string
  onInvalidQuantityAction?: () => void
  containerStyle?: StyleProp<ViewStyle>
}
type InList = {
  displayedInCart?: false
  salesUnits: readonly PreparedSalesUnit[]
  salesUnitState: SalesUnitAmountState
}
type InCart = {
  displayedInCart: true
  salesUnits: readonly PricedUnit[]
  selectedSalesUnitId?: string
  amount: number
  baseUnit?: BaseUnit
  currencyCode?: string
  numberFormatOptions?: PriceFormat
  isItemUpdating?: boolean
}

/**
 * A line with a stepper for each unit in which a product is sold; in the cart the one line of the unit that it holds,
 * with the price of the whole amount.
 */
export function SalesUnits(props: Shared & (InList | InCart)) {
  const { itemDirectSku, disabled, containerStyle } = props
  const lineOf = (salesUnitId = '') => {
    const tell = (listener?: (change: LineAmount) => void) => (amount: number) =>
      listener?.({ amount, selectedSalesUnitId: salesUnitId || undefined })
    return {
      itemId: itemDirectSku,
      name: props.productName,
      salesUnitId,
      onValueChange: (amount: number) => props.onAmountChange(amount, itemDirectSku, salesUnitId),
      onFocusTextInput: props.onFocusTextInput,
      onBlurTextInput: tell(props.onBlurTextInput),
      onPressIncrementProductAmount: tell(props.onIncrementProductAmountPress),
      onPressDecrementProductAmount: tell(props.onDecrementProductAmountPress),
      shouldCheckForActionValidity: props.checkForActionValidity,
      deadline: props.deadline,
      onInvalidAction: props.onInvalidQuantityAction,
    }
  }

  if (props.displayedInCart) {
    const { salesUnits, selectedSalesUnitId, amount, isItemUpdating } = props
    const unit = salesUnits.find(({ salesUnitId }) => salesUnitId === selectedSalesUnitId)
    return (
      <View style={containerStyle}>
        <SalesUnit
          {...lineOf(selectedSalesUnitId)}
          texts={buildSalesUnit(unit, props)}
          amount={amount}
          disabled={disabled}
          isItemUpdating={isItemUpdating}
        />
      </View>
    )
  }
  return (
    <View style={[styles.lines, containerStyle]}>
      {props.salesUnits.map((unit, index) => {
        const amount = props.salesUnitState[unit.salesUnitId ?? ''] ?? 0
        return (
          <SalesUnit
            // biome-ignore lint/suspicious/noArrayIndexKey: a recycled row keeps its lines for the next product
            key={index}
            {...lineOf(unit.salesUnitId)}
            texts={unit}
            amount={amount}
            disabled={disabled || amount === ITEM_IS_NOT_IN_THE_CART_AMOUNT}
          />
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({ lines: { gap: theme.spacing[2] } })

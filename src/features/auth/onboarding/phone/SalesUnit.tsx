import { MinusIcon, PlusIcon } from '@brenvo/design-system'
import { StyleSheet, View } from 'react-native'
import { Text } from '../../../../theme/Text'
import { theme } from '../../../../theme/theme'

export type SalesUnitProps = {
  name: string
  basePrice: string
  price: string
  oldPrice?: string
  amount?: number
  /** Another unit of the product is in the cart. */
  isDimmed?: boolean
}

/** A line on which a product is ordered: with an amount its stepper stands open. */
export const SalesUnit = ({ name, basePrice, price, oldPrice, amount, isDimmed }: SalesUnitProps) => (
  <View style={[styles.line, isDimmed && theme.styles.disabledState]}>
    <View style={theme.styles.flex}>
      <Text variant="copySmallRegular">{name}</Text>
      <Text variant="copySmallRegular" style={styles.quiet}>
        {basePrice}
      </Text>
    </View>
    <View>
      {oldPrice && (
        <Text variant="copySmallRegular" style={[styles.price, styles.oldPrice]}>
          {oldPrice}
        </Text>
      )}
      <Text
        variant={oldPrice ? 'copySmallBold' : 'copySmall'}
        style={[styles.price, oldPrice && styles.offer]}
      >
        {price}
      </Text>
    </View>
    <View style={styles.stepper}>
      {amount ? (
        <View style={styles.open}>
          <MinusIcon width={20} height={20} strokeWidth={2} />
          <Text variant="bb1420" style={styles.amount}>
            {amount}
          </Text>
          <PlusIcon width={20} height={20} strokeWidth={2} />
        </View>
      ) : (
        <View style={styles.plus}>
          <PlusIcon width={20} height={20} strokeWidth={2} color={green[50]} />
        </View>
      )}
    </View>
  </View>
)

const { danger, gray, green } = theme.colors

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', height: 40 },
  quiet: { marginTop: 2, color: gray[60] },
  price: { textAlign: 'right' },
  oldPrice: { color: gray[60], textDecorationLine: 'line-through' },
  offer: { color: danger },
  stepper: { width: 122, alignItems: 'flex-end' },
  open: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    width: 110,
    height: 40,
    paddingHorizontal: 8,
    borderRadius: theme.borderRadius.sm,
    backgroundColor: green[50],
  },
  amount: {
    width: 39,
    height: 37,
    fontSize: 18,
    lineHeight: 37,
    textAlign: 'center',
    backgroundColor: green[10],
  },
  plus: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: green[50],
    borderRadius: theme.borderRadius.sm,
  },
})

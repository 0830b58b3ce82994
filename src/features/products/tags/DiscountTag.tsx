import { theme } from '../../../theme/theme'
import { formatDiscountTag } from '../../../utils/formatPrice'
import { ProductChip } from './ProductChip'

type Props = {
  /** Percent; some merchants write it as a text. */
  discount: number | string | undefined
}

/** How much an offer saves. Nothing where nothing is saved. */
export function DiscountTag({ discount }: Props) {
  const percent = Number(discount || 0)
  if (!percent) return null
  return (
    <ProductChip
      text={formatDiscountTag({ price: percent, decimalPrecision: 0 })}
      wrapperStyle={{ borderRadius: theme.borderRadius.xs, backgroundColor: theme.colors.melon[20] }}
      textStyle={theme.fonts.discountTagBarlowSemibold}
    />
  )
}

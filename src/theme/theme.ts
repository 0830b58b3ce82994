import { colors, radius, spacing, strokeWidth, styles } from '@brenvo/design-system'
import { textStyles } from './textStyles'

const reach = spacing[4]

/** Everything a screen's style sheet draws from. */
export const theme = {
  colors,
  spacing,
  borderRadius: radius,
  borderWidth: strokeWidth,
  fonts: textStyles,
  /** How far small icons can be touched beyond their edges. */
  hitSlop: { l: { top: reach, bottom: reach, right: reach, left: reach } },
  styles: {
    disabledState: styles.disabledState,
    /** The veil behind the app-wide popup. */
    backdrop: { opacity: 0.3, backgroundColor: colors.bluewhale[100] },
    flex: { flex: 1 },
    flexGrow: { flexGrow: 1 },
    resetPaddingTop: { paddingTop: spacing[0] },
    resetPaddingBottom: { paddingBottom: spacing[0] },
  },
  /** Sizes of pictures, and of the rows that are made to hold them. */
  constants: {
    productImageSize: 200,
    productImageThumbnailSize: 100,
    productThumbnailImageDimensions: { width: 80, height: 92 },
    productListItemHeight: 123,
    shoppingListItemHeight: 92,
    minimumMerchantSearchScreenItemHeight: 66,
  },
} as const

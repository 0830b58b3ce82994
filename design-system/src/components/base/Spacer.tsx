import type { ComponentProps } from 'react'
import { View, type ViewStyle } from 'react-native'
import { type SpacingKey, spacing } from '../../tokens/spacing'

type Size = SpacingKey | 'flex'
type Table = Partial<Record<Size, ViewStyle>>

type SpacerProps = ComponentProps<typeof View> & {
  size?: Size
  /** Keeps neighbours in a row apart. */
  h?: boolean
  /** The least that a "flex" spacer takes. */
  minSize?: SpacingKey
}

/** One style per spacing step, made once. */
const table = (side: 'width' | 'height' | 'minWidth' | 'minHeight', more?: Table): Table => ({
  ...Object.fromEntries(Object.entries(spacing).map(([key, px]) => [key, { [side]: px }])),
  ...more,
})
const flexible: Table = { flex: { flex: 1, flexGrow: 1 } }
const widths = table('width', flexible)
const heights = table('height', flexible)
const minWidths = table('minWidth')
const minHeights = table('minHeight')

/** Empty room between two elements. Its size holds over `style`. */
export function Spacer({ size = '4', h, minSize, style, ...rest }: SpacerProps) {
  const least = size === 'flex' && minSize ? (h ? minWidths : minHeights)[minSize] : undefined
  return <View {...rest} style={[style, (h ? widths : heights)[size], least]} />
}

import { type DividerProps, Divider as Line } from '@brenvo/design-system'
import { theme } from '../../theme/theme'

const { bluewhale } = theme.colors

/** The hairline of the app's screens. */
export function Divider({ dark, style, ...rest }: DividerProps) {
  return <Line {...rest} style={[{ backgroundColor: bluewhale[dark ? 100 : 10] }, style]} />
}

import type { ReactElement } from 'react'
import { StyleSheet } from 'react-native'
import { theme } from '../../theme/theme'
import { Touchable, type TouchableProps } from './Touchable'

type Props = Omit<TouchableProps, 'children'> & {
  icon: ReactElement
  /** What the icon does, for those who don't see it. */
  'aria-label': string
}

/** An icon that can be pressed, also a little beside it. */
export const IconButton = ({ icon, style, ...rest }: Props) => (
  <Touchable hitSlop={theme.hitSlop.l} {...rest} style={[styles.button, style]}>
    {icon}
  </Touchable>
)

const styles = StyleSheet.create({ button: { justifyContent: 'center' } })

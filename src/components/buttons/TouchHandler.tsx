import type { ReactNode } from 'react'
import { Pressable, StyleSheet } from 'react-native'

type Props = { handleTouch?: () => void; disabled?: boolean; testID?: string; children?: ReactNode }

/** Takes the touches of all that its parent covers. Keyboards and screen readers pass it over. */
export const TouchHandler = ({ handleTouch, ...rest }: Props) => (
  <Pressable
    {...rest}
    accessible={false}
    tabIndex={-1}
    onPress={handleTouch}
    style={StyleSheet.absoluteFill}
  />
)

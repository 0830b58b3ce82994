import type { ComponentProps } from 'react'
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { withEvent } from './withEvent'

export type TouchableProps = Omit<ComponentProps<typeof Pressable>, 'onPress' | 'style'> & {
  onPress?: () => void
  /** Sent before `onPress` runs. */
  analyticsEvent?: string
  style?: StyleProp<ViewStyle>
}

/** Anything that people press: it answers by fading while the finger is down. */
export function Touchable({ onPress, analyticsEvent, style, ...rest }: TouchableProps) {
  return (
    <Pressable
      role="button"
      {...rest}
      onPress={withEvent(analyticsEvent, onPress)}
      style={({ pressed }) => [style, pressed && styles.pressed]}
    />
  )
}

const styles = StyleSheet.create({ pressed: { opacity: 0.8 } })

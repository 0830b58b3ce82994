import type { ComponentProps } from 'react'
import { Pressable, type StyleProp, type ViewStyle } from 'react-native'
import { withEvent } from './withEvent'

export type TouchableProps = Omit<ComponentProps<typeof Pressable>, 'onPress' | 'style'> & {
  onPress?: () => void
  /** Sent before `onPress` runs. */
  analyticsEvent?: string
  /** While a finger is down. */
  activeOpacity?: number
  style?: StyleProp<ViewStyle>
}

/** Anything that people press: it answers by fading while the finger is down. */
export function Touchable({ onPress, analyticsEvent, activeOpacity = 0.8, style, ...rest }: TouchableProps) {
  return (
    <Pressable
      role="button"
      {...rest}
      onPress={withEvent(analyticsEvent, onPress)}
      style={({ pressed }) => [style, pressed && { opacity: activeOpacity }]}
    />
  )
}

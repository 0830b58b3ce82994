import { useReanimatedKeyboardAnimation } from 'react-native-keyboard-controller'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'

/** As high as the keyboard, so that the end of the content can be scrolled above it; less what it covers anyway. */
export function KeyboardSpacer({ roomBelow = 0 }: { roomBelow?: number }) {
  const { height } = useReanimatedKeyboardAnimation() // 0 to minus the keyboard's height
  const style = useAnimatedStyle(() => ({ height: Math.max(0, -height.get() - roomBelow) }))
  return <Animated.View style={style} />
}

import { useReanimatedKeyboardAnimation } from 'react-native-keyboard-controller'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'

/** As high as the keyboard, so that the end of the content can be scrolled above it. */
export function KeyboardSpacer() {
  const { height } = useReanimatedKeyboardAnimation() // 0 to minus the keyboard's height
  const style = useAnimatedStyle(() => ({ height: -height.get() }))
  return <Animated.View style={style} />
}

import { BrindisIcon } from '@brenvo/design-system'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, {
  interpolate,
  ReduceMotion,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import { easeInOut } from '../motion'

/** The screen arrives first. */
const DELAY = 250
const timing = { duration: 600, easing: easeInOut, reduceMotion: ReduceMotion.Never }
/** How far the glasses come, and when of the whole they meet. */
const REACH = 22
const CLINK = 0.55

/** Two glasses clink, once, and sparks fly. */
export function RegistrationSuccessAnimation() {
  const standsStill = useReducedMotion()
  const progress = useSharedValue(0)
  useEffect(() => {
    progress.set(withDelay(DELAY, withTiming(1, timing), ReduceMotion.Never))
  }, [progress])

  const apart = standsStill ? 0 : REACH
  const left = useAnimatedStyle(() => ({
    transform: [{ translateX: interpolate(progress.get(), [0, CLINK], [-apart, 0], 'clamp') }],
  }))
  const right = useAnimatedStyle(() => ({
    transform: [{ translateX: interpolate(progress.get(), [0, CLINK], [apart, 0], 'clamp') }],
  }))
  const sparks = useAnimatedStyle(() => {
    const flown = interpolate(progress.get(), [CLINK, 1], [0, 1], 'clamp')
    return { opacity: flown, transform: [{ scale: standsStill ? 1 : 0.8 + 0.2 * flown }] }
  })

  return (
    <View>
      <BrindisIcon layers={['disc']} />
      <Animated.View style={[StyleSheet.absoluteFill, left]}>
        <BrindisIcon layers={['leftGlass']} />
      </Animated.View>
      <Animated.View style={[StyleSheet.absoluteFill, right]}>
        <BrindisIcon layers={['rightGlass']} />
      </Animated.View>
      <Animated.View style={[StyleSheet.absoluteFill, sparks]}>
        <BrindisIcon layers={['sparks']} />
      </Animated.View>
    </View>
  )
}

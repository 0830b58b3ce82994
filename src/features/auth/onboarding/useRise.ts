import { useEffect } from 'react'
import {
  ReduceMotion,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  type WithSpringConfig,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import { easeInOut } from '../../../theme/motion'

const DISTANCE = 100
const timing = { duration: 600, easing: easeInOut, reduceMotion: ReduceMotion.Never }

/** Content that rises into its place and sinks out of sight again; it only fades for whoever wants calm. */
export function useRise(isUp: boolean, spring?: WithSpringConfig) {
  const standsStill = useReducedMotion()
  const height = useSharedValue(0)
  useEffect(() => {
    const target = isUp ? 1 : 0
    height.set(spring && !standsStill ? withSpring(target, spring) : withTiming(target, timing))
  }, [isUp, spring, standsStill, height])
  return useAnimatedStyle(() => ({
    opacity: height.get(),
    transform: [{ translateY: standsStill ? 0 : DISTANCE * (1 - height.get()) }],
  }))
}

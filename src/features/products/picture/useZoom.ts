import {
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler'
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'

const MIN_SCALE_VALUE = 1
const MAX_SCALE_VALUE = 7.5
const DOUBLE_TAP_FACTOR = 1.5
/** So far a finger moves before the picture follows. */
const DRAG_START = 40
const WAY_BACK = { duration: 500 }

function clampValue(value: number, lowest: number, highest: number) {
  'worklet'
  return Math.min(Math.max(value, lowest), highest)
}

/** A picture that is pinched or tapped twice keeps its size; one that is dragged returns to the middle. */
export function useZoom() {
  const scale = useSharedValue(1)
  /** From here the next gesture goes on. */
  const savedScale = useSharedValue(1)
  const translateX = useSharedValue(0)
  const translateY = useSharedValue(0)

  const stretch = (factor: number) => {
    'worklet'
    const next = clampValue(savedScale.get() * factor, MIN_SCALE_VALUE, MAX_SCALE_VALUE)
    scale.set(next)
    return next
  }
  const zoomBy = (factor: number) => {
    'worklet'
    savedScale.set(stretch(factor))
  }

  const pinch = usePinchGesture({
    onUpdate: event => {
      'worklet'
      stretch(event.scale)
    },
    onDeactivate: () => {
      'worklet'
      savedScale.set(scale.get())
    },
  })
  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    onActivate: () => {
      'worklet'
      zoomBy(DOUBLE_TAP_FACTOR)
    },
  })
  const drag = usePanGesture({
    activeOffsetX: [-DRAG_START, DRAG_START],
    activeOffsetY: [-DRAG_START, DRAG_START],
    // a second finger makes it a pinch, wherever the two have moved
    averageTouches: true,
    simultaneousWith: pinch,
    onUpdate: event => {
      'worklet'
      // the offsets are scaled with the picture
      translateX.set(event.translationX / scale.get())
      translateY.set(event.translationY / scale.get())
    },
    onDeactivate: () => {
      'worklet'
      translateX.set(withTiming(0, WAY_BACK))
      translateY.set(withTiming(0, WAY_BACK))
    },
  })

  const style = useAnimatedStyle(() => ({
    transform: [{ scale: scale.get() }, { translateX: translateX.get() }, { translateY: translateY.get() }],
  }))
  return { zoom: useSimultaneousGestures(pinch, doubleTap), drag, zoomBy, style }
}

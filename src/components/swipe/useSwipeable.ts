import { swallowClick, swipeDecision, vibrate, windowWidth } from '@brenvo/design-system'
import { useLayoutEffect } from 'react'
import { usePanGesture } from 'react-native-gesture-handler'
import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

type Inputs = {
  /** How much the open row uncovers. */
  buttonsPanOverlayWidth: number
  /** Runs after a swipe well past the buttons. */
  onOvershoot?: () => void
  onStart?: () => void
  onFinalize?: () => void
  /** A row that is handed another item starts closed. */
  itemId: string | number
}

const spring = { damping: 100, mass: 0.3 }

/** Lets a row follow the finger to the left, and rest open or closed. */
export function useSwipeable({ buttonsPanOverlayWidth: width, itemId, ...events }: Inputs) {
  const offset = useSharedValue(0)
  useLayoutEffect(() => {
    void itemId
    offset.set(0)
  }, [itemId, offset])

  const start = () => {
    swallowClick()
    events.onStart?.()
  }
  const overshoot = () => {
    events.onOvershoot?.()
    vibrate()
  }
  const finalize = () => events.onFinalize?.()
  const panGesture = usePanGesture({
    activeOffsetX: [-20, 20],
    failOffsetY: [-12, 12],
    onActivate: () => {
      'worklet'
      scheduleOnRN(start)
    },
    onUpdate: event => {
      'worklet'
      offset.set(event.translationX < 0 ? event.translationX : withSpring(0, spring))
    },
    onDeactivate: event => {
      'worklet'
      const { opens, overshoots } = swipeDecision(event.translationX, width, windowWidth)
      if (opens) offset.set(withSpring(-width, spring))
      if (overshoots) scheduleOnRN(overshoot)
    },
    onFinalize: () => {
      'worklet'
      scheduleOnRN(finalize)
    },
  })
  const animatedTranslation = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }))
  return { animatedTranslation, panGesture, offset }
}

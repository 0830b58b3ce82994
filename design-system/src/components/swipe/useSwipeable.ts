import { useLayoutEffect } from 'react'
import { usePanGesture } from 'react-native-gesture-handler'
import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { vibrate } from '../../platform/haptics'
import { swallowClick } from '../../platform/swallowClick'
import { windowWidth } from '../../screen'
import { swipeDecision } from './swipeDecision'

type Inputs = {
  /** How much the open row uncovers. */
  buttonsPanOverlayWidth: number
  /** Runs after a swipe well past the buttons. */
  onOvershoot?: () => void
  onStart?: () => void
  onFinalize?: () => void
  /** A row that is handed another item starts closed. */
  itemId: string | number
  /** An open row jumps to the finger that drags it, instead of moving on from where it is. */
  jumpsToFinger?: boolean
}

const spring = { damping: 100, mass: 0.3 }

/** Lets a row be pushed to the left, and rest open or closed. It moves on the UI thread. */
export function useSwipeable({
  buttonsPanOverlayWidth: width,
  itemId,
  jumpsToFinger = false,
  ...events
}: Inputs) {
  const translateX = useSharedValue(0)
  const start = useSharedValue(0)
  useLayoutEffect(() => {
    void itemId
    translateX.set(0)
    start.set(0)
  }, [itemId, translateX, start])

  const begin = () => {
    swallowClick()
    events.onStart?.()
  }
  const overshoot = () => {
    events.onOvershoot?.()
    vibrate()
  }
  const finalize = () => events.onFinalize?.()
  const panGesture = usePanGesture({
    testID: `swipeable-${itemId}`,
    activeOffsetX: [-20, 20],
    failOffsetY: [-12, 12],
    onActivate: () => {
      'worklet'
      start.set(jumpsToFinger ? 0 : translateX.get())
      scheduleOnRN(begin)
    },
    onUpdate: event => {
      'worklet'
      translateX.set(event.translationX >= 0 ? withSpring(0, spring) : start.get() + event.translationX)
    },
    onDeactivate: event => {
      'worklet'
      const { opens, overshoots } = swipeDecision(event.translationX, width, windowWidth)
      if (opens) translateX.set(withSpring(-width, spring))
      if (overshoots) scheduleOnRN(overshoot)
    },
    onFinalize: () => {
      'worklet'
      scheduleOnRN(finalize)
    },
  })
  const animatedTranslation = useAnimatedStyle(() => ({ transform: [{ translateX: translateX.get() }] }))
  const close = () => translateX.set(withSpring(0, spring))
  return { animatedTranslation, panGesture, translateX, close }
}

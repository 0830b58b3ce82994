import { useEffect, useEffectEvent, useState } from 'react'
import { usePanGesture } from 'react-native-gesture-handler'
import { type SharedValue, useSharedValue, withSpring, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { swallowClick } from '../../platform/swallowClick'

type Inputs = {
  /** The panel's place: 0 covers the buttons, minus their width uncovers them. */
  offset: SharedValue<number>
  /** 0 when there is nothing to uncover. */
  buttonsWidth: number
  onOpen?: () => void
  onSwipeEnd?: () => void
  previewSwipeAnimation?: boolean
  onPreviewSwipeAnimationFinish?: () => void
}

const settling = { duration: 500 }
const returning = { duration: 1200 }
const preview = { share: 0.8, rest: 1000, spring: { duration: 600, dampingRatio: 1 } }
/** How long a row takes to show its buttons by itself and to slide shut again, in ms. */
export const SWIPE_ANIMATION_DURATION = preview.rest + returning.duration

/** Any way to the left uncovers the buttons, any way to the right covers them. */
export function useSwipeableListItem({ offset, buttonsWidth: width, ...events }: Inputs) {
  const [isSwipingLeft, setIsSwipingLeft] = useState(false)
  /** Where the last completed swipe left the panel, and the next one starts. */
  const rest = useSharedValue(0)
  const close = () => {
    rest.set(0)
    offset.set(withTiming(0, returning))
  }
  const moveTo = (target: number) => {
    rest.set(target)
    offset.set(withTiming(target, settling))
  }
  const open = () => {
    moveTo(-width)
    events.onOpen?.()
  }
  const settle = (translation: number) => {
    events.onSwipeEnd?.()
    if (translation < 0) open()
    else moveTo(0)
  }

  const pan = usePanGesture({
    enabled: width > 0,
    activeOffsetX: [-12, 12],
    failOffsetY: [-12, 12],
    onActivate: event => {
      'worklet'
      scheduleOnRN(swallowClick)
      scheduleOnRN(setIsSwipingLeft, event.translationX < 0)
    },
    onUpdate: event => {
      'worklet'
      offset.set(Math.max(-width, Math.min(0, rest.get() + event.translationX)))
    },
    onDeactivate: event => {
      'worklet'
      scheduleOnRN(setIsSwipingLeft, event.translationX < 0)
      scheduleOnRN(settle, event.translationX)
    },
  })

  const slideShut = useEffectEvent(close)
  const finishPreview = useEffectEvent(() => {
    close()
    events.onPreviewSwipeAnimationFinish?.()
  })
  const hasPreview = Boolean(events.previewSwipeAnimation) && width > 0
  useEffect(() => {
    if (!hasPreview) return
    let timer: ReturnType<typeof setTimeout>
    const frame = requestAnimationFrame(() => {
      offset.set(withSpring(-preview.share * width, preview.spring))
      timer = setTimeout(finishPreview, preview.rest)
    })
    return () => {
      cancelAnimationFrame(frame)
      clearTimeout(timer)
      // it may be cut short
      slideShut()
    }
  }, [hasPreview, width, offset])

  return { pan, isSwipingLeft, open, close, settle }
}

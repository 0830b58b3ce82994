import { type ReactNode, useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated'

const MOVE = 400
const FADE = 300

/**
 * Makes room, then fades its children in; and the other way round. Once open it is as high as they are, so it follows
 * what unfolds inside it. They are drawn when it first opens, and keep their state from then on.
 */
export function Unfolding({ isOpen, children }: { isOpen: boolean; children: ReactNode }) {
  const [hasOpened, setHasOpened] = useState(isOpen)
  if (isOpen && !hasOpened) setHasOpened(true)
  return hasOpened ? <Fold isOpen={isOpen}>{children}</Fold> : null
}

function Fold({ isOpen, children }: { isOpen: boolean; children: ReactNode }) {
  const fullHeight = useSharedValue(0)
  const share = useSharedValue(0)
  const opacity = useSharedValue(0)

  useEffect(() => {
    const goal = isOpen ? 1 : 0
    share.set(withDelay(isOpen ? 0 : FADE, withTiming(goal, { duration: MOVE })))
    opacity.set(withDelay(isOpen ? MOVE : 0, withTiming(goal, { duration: FADE })))
  }, [isOpen, share, opacity])

  const folding = useAnimatedStyle(() => ({
    height: share.get() === 1 ? 'auto' : share.get() * fullHeight.get(),
    opacity: opacity.get(),
    // nobody reaches by keyboard or screen reader what can't be seen
    display: share.get() === 0 ? 'none' : 'flex',
  }))

  return (
    <Animated.View style={[styles.frame, folding]}>
      <View onLayout={event => fullHeight.set(event.nativeEvent.layout.height)}>{children}</View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden' } })

import { type ReactNode, useEffect, useState } from 'react'
import { type LayoutChangeEvent, StyleSheet } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'

type Props = {
  collapsed?: boolean
  /** Folds by width and lays the children in a row. */
  horizontal?: boolean
  children?: ReactNode
}

const timing = { duration: 300 }

/** Folds its content away and unfolds it again to the size that it had when it was first laid out. */
export function AnimatedContainerCollapser({ collapsed = false, horizontal = false, children }: Props) {
  const [naturalSize, setNaturalSize] = useState<number>()
  const share = useSharedValue(1)
  const side = horizontal ? 'width' : 'height'

  useEffect(() => {
    share.set(withTiming(collapsed ? 0 : 1, timing))
  }, [collapsed, share])

  const folding = useAnimatedStyle(() => {
    const size = naturalSize === undefined ? undefined : naturalSize * share.get()
    return {
      opacity: share.get(),
      [side]: size,
      // Nobody reaches by keyboard or screen reader what can't be seen.
      display: size === 0 ? 'none' : 'flex',
      overflow: share.get() === 1 ? 'visible' : 'hidden',
    }
  })

  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    const size = layout[side]
    // A covered screen may be laid out without room.
    if (size > 0) setNaturalSize(before => before ?? size)
  }
  return (
    <Animated.View onLayout={measure} style={[horizontal && styles.row, folding]}>
      {children}
    </Animated.View>
  )
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } })

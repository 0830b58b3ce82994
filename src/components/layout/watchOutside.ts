import type { ComponentRef, RefObject } from 'react'
import type { View, ViewProps } from 'react-native'

export type Component = ComponentRef<typeof View>

/** A component, or the reference to one. */
export type Trackable = Component | RefObject<Component | null>
export type TouchListener = Pick<ViewProps, 'onStartShouldSetResponderCapture'>

/** For the view around a component: tells of each touch that begins beside it, and leaves the touch to whoever is pressed. */
export function watchOutside(tracked?: Trackable, onPressOutside?: () => void): TouchListener {
  if (!tracked || !onPressOutside) return {}
  return {
    onStartShouldSetResponderCapture({ target }) {
      const component = 'current' in tracked ? tracked.current : tracked
      if (!component?.contains(target as unknown as Component)) onPressOutside()
      return false
    },
  }
}

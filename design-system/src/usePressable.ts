import { useState } from 'react'

/** Whether a finger is down on something, for looks beyond its own: `<Pressable {...pressableProps}>`. */
export function usePressable() {
  const [pressedIn, setPressedIn] = useState(false)
  const pressableProps = { onPressIn: () => setPressedIn(true), onPressOut: () => setPressedIn(false) }
  return { pressedIn, pressableProps }
}

import { useState } from 'react'

/** Whether a finger rests on something; spread `pressableProps` on it. */
export function usePressable() {
  const [pressedIn, setPressedIn] = useState(false)
  return {
    pressedIn,
    pressableProps: { onPressIn: () => setPressedIn(true), onPressOut: () => setPressedIn(false) },
  }
}

import { BrenvoKeyboard } from '@brenvo/design-system'
import { useEffect, useState } from 'react'

export function useKeyboard() {
  const [keyboardVisible, setKeyboardVisible] = useState(false)
  useEffect(() => {
    const onKeyboard = (height: number) => setKeyboardVisible(height > 0)
    BrenvoKeyboard.addKeyboardListener(onKeyboard)
    return () => BrenvoKeyboard.removeKeyboardListener(onKeyboard)
  }, [])
  return { keyboardVisible }
}

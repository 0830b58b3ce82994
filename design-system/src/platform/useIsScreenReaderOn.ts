import { useEffect, useState } from 'react'
import { AccessibilityInfo } from 'react-native'

/**
 * Whether VoiceOver or TalkBack is on. Nothing may then float over content that scrolls: VoiceOver taps the middle of a
 * control, and would press what covers it there.
 */
export function useIsScreenReaderOn() {
  const [isOn, setIsOn] = useState(false)
  useEffect(() => {
    const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', setIsOn)
    void AccessibilityInfo.isScreenReaderEnabled().then(setIsOn)
    return () => subscription.remove()
  }, [])
  return isOn
}

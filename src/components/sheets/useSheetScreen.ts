import type { BottomSheetHandle } from '@brenvo/design-system'
import { useNavigation } from '@react-navigation/native'
import { useRef } from 'react'
import { useCustomBackV2 } from '../hooks/useCustomBackV2'

/**
 * How a sheet screen closes: its sheet moves out first, then the screen goes.
 * `const { sheet, close, closeThen } = useSheetScreen()`, and `<BottomSheet {...sheet}>`.
 */
export function useSheetScreen() {
  const navigation = useNavigation()
  const ref = useRef<BottomSheetHandle>(null)
  const customGoBackRef = useRef(() => navigation.goBack())
  const close = () => ref.current?.close()
  useCustomBackV2({ customGoBackRef, onHardwareBackPress: close })

  return {
    sheet: { ref, onClose: () => navigation.goBack() },
    close,
    /** What follows runs right after the screen is gone; never when the phone's back button closed it. */
    closeThen: (follow: () => void) => {
      customGoBackRef.current = () => {
        navigation.goBack()
        follow()
      }
      close()
    },
  }
}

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
  const closeBy = (leave: () => void) => {
    customGoBackRef.current = leave
    close()
  }

  return {
    sheet: { ref, onClose: () => navigation.goBack() },
    close,
    /** What follows runs right after the screen is gone; never when the phone's back button closed it. */
    closeThen: (follow: () => void) =>
      closeBy(() => {
        navigation.goBack()
        follow()
      }),
    /** `leave` takes the place of the step back: it must remove the screen itself, by a reset for instance. */
    closeBy,
  }
}

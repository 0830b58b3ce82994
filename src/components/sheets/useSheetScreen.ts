import type { BottomSheetHandle } from '@brenvo/design-system'
import { useRef } from 'react'
import { useCustomBackV2 } from '../hooks/useCustomBackV2'
import { useLeaveScreen } from '../hooks/useLeaveScreen'

type Options = {
  /** Runs once the sheet is out of sight, however it was closed: before the screen goes, and before what follows. */
  onClosed?: () => void
}

/**
 * How a sheet screen closes: its sheet moves out first, then the screen goes.
 * `const { sheet, close, closeThen } = useSheetScreen()`, and `<BottomSheet {...sheet}>`.
 */
export function useSheetScreen({ onClosed }: Options = {}) {
  const ref = useRef<BottomSheetHandle>(null)
  const goBack = useLeaveScreen()
  const customGoBackRef = useRef(goBack)
  const close = () => ref.current?.close()
  useCustomBackV2({ customGoBackRef, onHardwareBackPress: close })
  const closeBy = (leave: () => void) => {
    customGoBackRef.current = leave
    close()
  }

  return {
    sheet: {
      ref,
      onClose() {
        onClosed?.()
        goBack()
      },
    },
    close,
    /** What follows runs right after the screen is gone; never after the phone's back button, nor when it is covered. */
    closeThen: (follow: () => void) =>
      closeBy(() => {
        goBack()
        follow()
      }),
    /** `leave` takes the place of the step back: it must remove the screen itself, by a reset for instance. */
    closeBy,
  }
}

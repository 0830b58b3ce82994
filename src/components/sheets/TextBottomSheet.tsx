import type { ScreenProps } from '../../navigation/routes'
import { DialogueSheet } from './DialogueSheet'
import { useSheetScreen } from './useSheetScreen'

/** Explains something, in the words and pictures of the screen that opens it. */
export function TextBottomSheet({ route }: ScreenProps<'TEXT_BOTTOM_SHEET'>) {
  const { sheet, close } = useSheetScreen()
  return (
    <DialogueSheet {...sheet} title={route.params.title} onClosePress={close}>
      {route.params.children}
    </DialogueSheet>
  )
}

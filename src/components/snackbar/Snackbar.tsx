import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react'
import type { ViewStyle } from 'react-native'
import { MIN_HEIGHT, SnackbarBox, type SnackbarLook, SnackTypes } from './SnackbarBox'
import { createSnackbarStage } from './snackbarStage'

type Props = SnackbarLook & {
  visible: boolean
  /** Counts from the moment when the message stands still. */
  duration?: number
  onDismiss: () => void
  wrapperStyle?: ViewStyle
}

/** For the rare screen that places a message itself. All others call `showSnackbar`. */
export function Snackbar({
  visible,
  duration = Snackbar.DURATION_MEDIUM,
  onDismiss,
  wrapperStyle,
  ...look
}: Props) {
  const [stage] = useState(() => createSnackbarStage())
  const { message, isVisible } = useSyncExternalStore(stage.subscribe, stage.getState)
  const dismiss = useEffectEvent(onDismiss)
  useEffect(() => {
    if (!visible) return
    stage.show({ duration, onDismiss: () => dismiss() })
    return stage.hide
  }, [visible, duration, stage])

  if (!message) return null
  return (
    <SnackbarBox
      {...look}
      isVisible={isVisible}
      onSettled={stage.settle}
      onPress={stage.dismiss}
      wrapperStyle={wrapperStyle}
    />
  )
}
Snackbar.DURATION_SHORT = 2500
Snackbar.DURATION_MEDIUM = 5000
Snackbar.DURATION_LONG = 7000
Snackbar.MIN_HEIGHT = MIN_HEIGHT
Snackbar.SnackType = SnackTypes
/** A message that is yet to be given. */
Snackbar.initialSnackbarConfig = {
  text: '',
  visible: false,
  onDismiss: () => undefined,
  screenWithTabbar: true,
  snackType: SnackTypes.success,
}

import { View } from 'react-native'
import type { ButtonProps } from '../../components/buttons/Button'
import { KeyboardDismissingButton } from '../../components/buttons/KeyboardDismissingButton'

/** A form's button that tells of every touch, also while it is disabled: those show where people get stuck. */
export const WatchedButton = ({ onTouch, ...button }: ButtonProps & { onTouch?: () => void }) => (
  <View
    onStartShouldSetResponderCapture={() => {
      onTouch?.()
      return false
    }}
  >
    <KeyboardDismissingButton {...button} />
  </View>
)

import { Keyboard } from 'react-native'
import { Button, type ButtonProps } from './base/Button'

/** A button that puts the keyboard away before it acts. */
export function KeyboardDismissingButton({ onPress, ...rest }: ButtonProps) {
  return (
    <Button
      {...rest}
      onPress={event => {
        Keyboard.dismiss()
        onPress?.(event)
      }}
    />
  )
}

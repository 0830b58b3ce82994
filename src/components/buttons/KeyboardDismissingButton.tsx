import { Keyboard } from 'react-native'
import { Button, type ButtonProps } from './Button'

/** The main action of a form: the keyboard makes room first. */
export function KeyboardDismissingButton({ onPress, ...button }: ButtonProps) {
  return (
    <Button
      {...button}
      onPress={() => {
        Keyboard.dismiss()
        onPress()
      }}
    />
  )
}

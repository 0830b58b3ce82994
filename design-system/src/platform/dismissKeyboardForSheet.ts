import { Keyboard } from 'react-native'

/** Closes the keyboard of the screen below when a sheet opens. */
export const dismissKeyboardForSheet = () => Keyboard.dismiss()

import { Keyboard } from 'react-native'

/** Puts the keyboard of the screen below away when something opens over it. */
export const makeRoom = () => Keyboard.dismiss()

/** Does nothing in browsers, where `Keyboard.dismiss` would blur a field that the new sheet has focused. */
export const dismissKeyboardForSheet = () => {}

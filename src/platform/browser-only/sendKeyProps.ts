/** Props for a message's text field. Empty on phones, where Enter starts a new line. */
export const sendKeyProps = (_send: () => void) => ({})

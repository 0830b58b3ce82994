/** Props for buttons beside a text field. Empty on phones, where pressing them keeps the keyboard open. */
export const keepFocusProps = {}

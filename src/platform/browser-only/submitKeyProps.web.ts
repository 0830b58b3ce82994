/**
 * Props for a form's text field. With a mouse at hand, there is no keyboard on the screen that Enter should close. So the
 * field keeps the focus, and users can correct a wrong password at once.
 */
export const getSubmitKeyProps = () => (matchMedia('(pointer: fine)').matches ? { blurOnSubmit: false } : {})

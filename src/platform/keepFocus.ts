/** For buttons beside a text field. On phones they leave the keyboard open by themselves. */
export const keepFocus = {}

/** For buttons beside a text field: a click on them would take the focus out of it. */
export const keepFocus = { onMouseDown: (event: { preventDefault: () => void }) => event.preventDefault() }

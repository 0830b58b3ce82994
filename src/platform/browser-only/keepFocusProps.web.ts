/** Props for buttons beside a text field: without them, a click would take the focus from the field. */
export const keepFocusProps = {
  onMouseDown: (event: { preventDefault: () => void }) => event.preventDefault(),
}

import type { MouseEvent } from 'react'
import { focusByMouse } from './mouse.web'

/** Props for a text field that gets this prefix together with the focus. What is typed must follow it. */
export function getPrefixProps(prefix: string) {
  /** Whether the field got the focus from this click or double-click. Later ones can select a part of the prefix. */
  let isFirstClick = false
  return {
    onMouseDown(event: MouseEvent<HTMLInputElement>) {
      const field = event.currentTarget
      if (event.detail < 2) isFirstClick = field !== document.activeElement
      if (!isFirstClick || !prefix.startsWith(field.value) || !focusByMouse(event)) return
      field.setSelectionRange(prefix.length, prefix.length)
    },
  }
}

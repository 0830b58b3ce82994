type Inputs = {
  /** From the top of the content, and as high as the field is with all that belongs to it. */
  field: { top: number; height: number }
  scrollView: { top: number; height: number }
  windowHeight: number
  keyboardHeight: number
  padding: number
}

/**
 * How far to scroll so that the field ends `padding` above the keyboard. One that is too high for that keeps its
 * top in view, where its text begins.
 */
export function scrollTarget({ field, scrollView, windowHeight, keyboardHeight, padding }: Inputs): number {
  const belowScrollView = windowHeight - scrollView.top - scrollView.height
  const visibleHeight = scrollView.height - (keyboardHeight - belowScrollView)
  return field.top + Math.min(field.height + padding - visibleHeight, 0)
}

/** Tells screen readers that a button stands for what is chosen. Browsers know no selected buttons, phones no current ones. */
export const markCurrent = (isCurrent = false) => ({
  'aria-current': isCurrent || undefined,
  accessibilityState: { selected: isCurrent },
})

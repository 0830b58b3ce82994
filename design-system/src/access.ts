/** Tells screen readers that a button stands for what is chosen. Browsers know no selected buttons, phones no current ones. */
export const markCurrent = (isCurrent = false) => ({
  'aria-current': isCurrent || undefined,
  accessibilityState: { selected: isCurrent },
})

/** For an area that fingers can press around a control of its own. Keyboards and screen readers go straight to that. */
export const aroundControl = { role: undefined, accessible: false, tabIndex: -1 } as const

type Inputs = {
  /** Of the whole bar, the room for the phone's own bar included. */
  tabBarHeight: number
  bottomInset: number
  /** Below the footer while it rests. */
  spaceBelow: number
  /** Between the footer and the keyboard. */
  spaceAboveKeyboard: number
}

/** How far above the lower edge of its screen a floating footer stands, in its three places. */
export const footerPosition = ({ tabBarHeight, bottomInset, spaceBelow, spaceAboveKeyboard }: Inputs) => ({
  resting: tabBarHeight > 0 ? spaceBelow : spaceBelow + bottomInset,
  /** Behind the tab bar. */
  hidden: -(tabBarHeight + spaceBelow + bottomInset),
  /** The keyboard rises from the lower edge of the phone and covers the tab bar. */
  above: (keyboardHeight: number) => keyboardHeight + spaceAboveKeyboard - tabBarHeight,
})

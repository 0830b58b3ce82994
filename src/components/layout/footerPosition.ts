type Inputs = {
  /** Of the whole bar, the room for the phone's own bar included; 0 without one. */
  tabBarHeight: number
  /** The phone's own bar. */
  bottomInset: number
}

/** Between the footer and the content or the keyboard. */
export const FOOTER_GAP = 8

/** How far above the lower edge of its screen a footer stands, in its three places. */
export const footerPosition = ({ tabBarHeight, bottomInset }: Inputs) => ({
  resting: tabBarHeight > 0 ? 40 : 24 + bottomInset,
  /** Behind the tab bar. */
  hidden: -(tabBarHeight + 40 + bottomInset),
  /** The keyboard rises from the lower edge of the phone and covers the tab bar. */
  above: (keyboardHeight: number) => keyboardHeight + FOOTER_GAP - tabBarHeight,
})

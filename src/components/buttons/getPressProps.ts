/**
 * Returns the props of a `Pressable` that can be pressed where something covers it, such as a floating footer.
 * Otherwise, VoiceOver, Voice Control and Switch Control on iPhones would tap its middle, and press what is there: in
 * the cart, the order button.
 */
export const getPressProps = (onPress: () => void, disabled?: boolean) => ({
  disabled,
  onPress,
  onAccessibilityTap: () => {
    // `disabled` only stops touches
    if (!disabled) onPress()
  },
})

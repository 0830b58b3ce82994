/** Props for a horizontal scroll view. Empty on phones, where the user swipes. */
export const sidewaysWheelProps = {}

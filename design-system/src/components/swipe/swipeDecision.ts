/**
 * What a finished drag does to a row that hides `width` of buttons. Any way to the left opens it; going well
 * past the buttons is an overshoot.
 */
export function swipeDecision(translation: number, width: number, windowWidth: number) {
  'worklet'
  return { opens: translation < 0, overshoots: translation < -(width + windowWidth / 12) }
}

export const styles = {
  /** Laid over a whole control to show that it can't be used. */
  disabledState: { opacity: 0.4 },
}

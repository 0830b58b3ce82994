const beginning = new Date(0)

/** Whether two moments fall on the same day of the device's calendar. */
export const areDatesTheSame = (a: Date | undefined, b: Date | undefined) =>
  (a ?? beginning).toDateString() === (b ?? beginning).toDateString()

export const areDatesDifferent = (a: Date | undefined, b: Date | undefined) => !areDatesTheSame(a, b)

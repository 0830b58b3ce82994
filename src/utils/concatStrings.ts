/** The texts that there are, with blanks between them. */
export const concatStrings = (...texts: (string | null | undefined)[]): string =>
  texts.filter(Boolean).join(' ')

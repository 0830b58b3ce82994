/** Joins what must stay on one line: number and unit, street and house number. */
export const NON_BREAKING_SPACE = '\u00a0'
export const NON_BREAKING_HYPHEN = '\u2011'

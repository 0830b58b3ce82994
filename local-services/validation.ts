export const isEmail = (text: unknown) => typeof text === 'string' && /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text)

export const isPhone = (text: unknown) => typeof text === 'string' && /^\+?[\d ()/-]{6,20}$/.test(text)

/** At least eight characters, with a letter, a digit and a special character. */
export const isPassword = (text: unknown) =>
  typeof text === 'string' && /^(?=.*\p{L})(?=.*\d)(?=.*[^\p{L}\d\s]).{8,}$/u.test(text)

export const isFilled = (text: unknown) => typeof text === 'string' && text.trim() !== ''

export const isSameText = (one: string, other: string) =>
  one.trim().toLowerCase() === other.trim().toLowerCase()

export const checkIfStringInArray = (texts: readonly string[], text: string): boolean => texts.includes(text)

/** Phones read texts aloud in the language of the device. */
export function setPageLanguage(_locale: string) {}

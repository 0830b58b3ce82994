/** Does nothing on phones, where screen readers use the language of the device. */
export function setPageLanguage(_locale: string) {}

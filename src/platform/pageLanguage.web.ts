/** Screen readers pronounce the texts accordingly, and the browser does not offer to translate them. */
export function setPageLanguage(locale: string) {
  document.documentElement.lang = locale
}

/** Lets screen readers pronounce the texts correctly, and keeps the browser from offering a translation. */
export function setPageLanguage(locale: string) {
  document.documentElement.lang = locale
}

import { defaultLocale } from './languages'
import { createTextInstance, type Texts } from './lookup'
import { german } from './texts/german'
import { type AppTexts, i18nRef } from './translate'

/** German is always there: the first texts are German, and so are some event names. */
const loaded: { [locale: string]: Texts } = { 'de-DE': german }

/** The start of the app does not pay for languages that nobody reads. */
const loaders: { [locale: string]: () => Promise<Texts> } = {}

/** Makes the built-in texts of a locale available to the next `initI18n`. */
export async function loadTexts(locale: string): Promise<void> {
  loaded[locale] ??= (await loaders[locale]?.()) ?? {}
}

/** New texts from the dictionaries that are loaded; from here on `translate` reads them. */
export function initI18n(locale: string = defaultLocale): AppTexts {
  const texts: AppTexts = createTextInstance(locale, defaultLocale)
  texts.store(loaded)
  i18nRef.current = texts
  return texts
}

import { defaultLocale } from './languages'
import { createTextInstance, type Texts } from './lookup'
import { german } from './texts/german'
import { type AppTexts, i18nRef } from './translate'

/** German is always there: the first texts are German, and so are the names of some events. */
const loaded: { [locale: string]: Texts } = { 'de-DE': german }

/** The start of the app does not pay for languages that nobody reads. */
const loaders: { [locale: string]: () => Promise<Texts> } = {
  'en-US': async () => (await import('./texts/english')).english,
  'tr-TR': async () => (await import('./texts/turkish')).turkish,
}

/** Brings in the built-in texts of a locale. Wait for it before `initI18n` with that locale. */
export async function loadTexts(locale: string): Promise<void> {
  const load = loaders[locale]
  if (load && !loaded[locale]) loaded[locale] = await load()
}

/** Fresh texts from the dictionaries that are loaded. From here on `translate` reads them. */
export function initI18n(locale: string = defaultLocale): AppTexts {
  const texts: AppTexts = createTextInstance(locale, defaultLocale)
  texts.store(loaded)
  i18nRef.current = texts
  return texts
}

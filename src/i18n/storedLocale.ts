import { preferredLanguages } from '../platform/deviceFacts'
import { kv } from '../platform/keyValueStore'
import { Storage } from '../services/storage'
import { defaultLocale, isLocaleSupported, type LocaleSupported, localesSupported } from './languages'

const { LANGUAGE_LOCALE, LOCALE_TO_UPDATE_WITH } = Storage.Keys
const isSameLanguage = (one: string, other: string) => one.split('-')[0] === other.split('-')[0]

/** What was chosen on this device, else the first of its languages that the app speaks. */
export function fetchStoredLocale(): { systemLocale: LocaleSupported; appLocale: LocaleSupported } {
  const spoken = preferredLanguages().map(tag => localesSupported.find(locale => isSameLanguage(locale, tag)))
  const systemLocale = spoken.find(Boolean) ?? defaultLocale
  const stored = Storage.getItem(LANGUAGE_LOCALE)
  return { systemLocale, appLocale: isLocaleSupported(stored) ? stored : systemLocale }
}

export function storeLocale(locale: LocaleSupported) {
  if (Storage.getItem(LANGUAGE_LOCALE) !== locale) Storage.setItem(LANGUAGE_LOCALE, locale)
}

/** A choice that the profile must still learn. */
export function readPendingLocale(): LocaleSupported | undefined {
  const pending = Storage.getItem(LOCALE_TO_UPDATE_WITH)
  return isLocaleSupported(pending) ? pending : undefined
}

export function setPendingLocale(locale?: LocaleSupported) {
  if (locale) Storage.setItem(LOCALE_TO_UPDATE_WITH, locale)
  else Storage.removeItem(LOCALE_TO_UPDATE_WITH)
}

/** Whoever writes the two: screens, links, another window. */
export const followStoredLocales = (listener: () => void) =>
  kv.addListener(key => {
    if (key === LANGUAGE_LOCALE || key === LOCALE_TO_UPDATE_WITH) listener()
  })

/** The languages of the app, in the order in which they are offered. `name` is what a person picks. */
export const LanguageSupported = {
  german: { name: 'Deutsch', locale: 'de-DE', code: 'de' },
  english: { name: 'English', locale: 'en-US', code: 'en' },
  turkish: { name: 'Türkçe', locale: 'tr-TR', code: 'tr' },
} as const

type Language = (typeof LanguageSupported)[keyof typeof LanguageSupported]
export type LocaleSupported = Language['locale']
type LanguageCode = Language['code']

const languages: Language[] = Object.values(LanguageSupported)

export const defaultLocale: LocaleSupported = LanguageSupported.german.locale
export const localesSupported: LocaleSupported[] = languages.map(language => language.locale)

export function isLocaleSupported(locale: unknown): locale is LocaleSupported {
  return languages.some(language => language.locale === locale)
}

export function getCodeFromLocale(locale: string): LanguageCode {
  return languages.find(language => language.locale === locale)?.code ?? LanguageSupported.german.code
}

/**
 * The app's locale for the language of a user profile. The customer service writes "de-DE"; its GraphQL
 * twin writes "DE_DE", and profiles cached from there must not fall back to German.
 */
export function mapLocizeLocaleFromBE(profileLanguage: string | null | undefined): LocaleSupported {
  const wanted = profileLanguage?.replace('_', '-').toLowerCase()
  return localesSupported.find(locale => locale.toLowerCase() === wanted) ?? defaultLocale
}

/** What the customer service stores for a locale of the app. */
export function mapBELocaleFromLocize(locale: string): LocaleSupported {
  return isLocaleSupported(locale) ? locale : defaultLocale
}

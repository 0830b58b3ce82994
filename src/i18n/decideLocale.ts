import { type LocaleSupported, mapLocizeLocaleFromBE } from './languages'

type Facts = {
  isSignedIn: boolean
  /** `null` when the profile has none; `undefined` while nobody knows: it loads, or can't be read. */
  profileLanguage: string | null | undefined
  /** A choice of this device that the profile has not taken yet. */
  pending: LocaleSupported | undefined
  /** The last choice of this device, or else the language of the device. */
  chosen: LocaleSupported
}

/**
 * The language to show, and the one that the profile must learn. A profile may have been changed elsewhere, so it is
 * only taught what a person chose here since, or what it lacks for certain.
 */
export function decideLocale({ isSignedIn, profileLanguage, pending, chosen }: Facts): {
  show: LocaleSupported
  teach?: LocaleSupported
} {
  if (!isSignedIn) return { show: chosen }
  if (pending) return { show: pending, teach: pending }
  if (profileLanguage) return { show: mapLocizeLocaleFromBE(profileLanguage) }
  return profileLanguage === null ? { show: chosen, teach: chosen } : { show: chosen }
}

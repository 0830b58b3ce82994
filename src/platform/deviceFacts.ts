import { nativeApplicationVersion, nativeBuildVersion } from 'expo-application'
import { DeviceType, deviceType, osName, osVersion } from 'expo-device'
import { getLocales } from 'expo-localization'

/** Settled when the app starts. */
export const deviceFacts = {
  appVersion: nativeApplicationVersion ?? '',
  buildNumber: nativeBuildVersion ?? '',
  osName: osName ?? '',
  osVersion: osVersion ?? '',
  deviceType: deviceType === DeviceType.TABLET ? 'tablet' : 'phone',
}

/** Language tags such as "de-DE", the most wanted first. */
export const preferredLanguages = (): string[] => getLocales().map(({ languageTag }) => languageTag)

import Constants from 'expo-constants'

export const deviceFacts = {
  appVersion: Constants.expoConfig?.version ?? '',
  buildNumber: '1',
  osName: 'web',
  osVersion: '',
  deviceType: 'browser',
}

/** Language tags such as "de-DE", the most wanted first. */
export const preferredLanguages = (): string[] => [...navigator.languages]

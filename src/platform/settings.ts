import Constants from 'expo-constants'

const settings: Record<string, string | undefined> = Constants.expoConfig?.extra?.settings ?? {}

/** A setting that the build injected, by its name. */
export const setting = (name: string): string | undefined => settings[name] || undefined

import { Platform, Settings } from 'react-native'

const MARK = 'FIRST_INSTALL'

/** Goes when the app is deleted, unlike the keychain of an iPhone. Elsewhere both go, and no mark is needed. */
export const firstInstallMark = {
  isSet: (): boolean => Platform.OS !== 'ios' || Boolean(Settings.get(MARK)),
  set: (): void => Settings.set({ [MARK]: true }),
}

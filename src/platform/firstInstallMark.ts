import { Platform, Settings } from 'react-native'

const MARK = 'FIRST_INSTALL'

/**
 * Marks that the app has run since it was installed. When the app is deleted, iOS removes this mark, but not
 * the keychain. Other systems remove both, and need no mark.
 */
export const firstInstallMark = {
  isSet: (): boolean => Platform.OS !== 'ios' || Boolean(Settings.get(MARK)),
  set: (): void => Settings.set({ [MARK]: true }),
}

import { Platform } from 'react-native'

export const ANDROID = 'android'
export const IOS = 'ios'
export const isAndroid = Platform.OS === ANDROID
export const isIOS = Platform.OS === IOS
/** From API level 33 on, notifications need a permission of their own. */
export const isAndroidUnder13 = isAndroid && Number(Platform.Version) < 33

/** Reference window in layout points: larger ones count as big phones. */
export const IPHONE8_WIDTH = 375
export const IPHONE8_HEIGHT = 667

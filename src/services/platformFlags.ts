import { Platform } from 'react-native'

export const ANDROID = 'android'
export const IOS = 'ios'
export const isAndroid = Platform.OS === ANDROID
export const isIOS = Platform.OS === IOS
export const isAndroidUnder13 = isAndroid && Number(Platform.Version) < 33

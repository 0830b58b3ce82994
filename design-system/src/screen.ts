import { Platform, StatusBar } from 'react-native'
import { initialWindowMetrics } from 'react-native-safe-area-context'
import { readScreen, readWindow } from './platform/dimensions'

export const isIOS = Platform.OS === 'ios'
export const isAndroid = Platform.OS === 'android'
/** Before Android 13 notifications need no permission. */
export const isAndroidUnder13 = isAndroid && Number(Platform.Version) < 33

/** Sizes as they are when the app starts; they don't follow a later turn or resize. */
export const windowWidth = readWindow().width
export const windowHeight = readWindow().height
export const screenWidth = readScreen().width
export const screenHeight = readScreen().height
export const statusBarHeight = isAndroid ? (StatusBar.currentHeight ?? 0) : 0

export const IPHONE8_WIDTH = 375
export const IPHONE8_HEIGHT = 667
export const isBigPhone = () => windowWidth > IPHONE8_WIDTH
export const isBigIPhone = isIOS && windowHeight > IPHONE8_HEIGHT

/** The safe area at start. Some Android phones report no top inset although they have a status bar. */
export const INITIAL_TOP_INSET = initialWindowMetrics?.insets.top || statusBarHeight
export const INITIAL_BOTTOM_INSET = initialWindowMetrics?.insets.bottom ?? 0

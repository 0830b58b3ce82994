import { Dimensions, type ScaledSize, useWindowDimensions } from 'react-native'
import { PHONE_COLUMN_WIDTH } from '../phoneColumn'

/** Also in `global.css`. */
const SMALLEST = { width: 320, height: 520 }

/** In a wide browser window the app stands as a phone-sized column; in a small one it keeps its size and the page scrolls. */
const inColumn = (window: ScaledSize): ScaledSize => ({
  ...window,
  width: Math.max(SMALLEST.width, Math.min(window.width, PHONE_COLUMN_WIDTH)),
  height: Math.max(SMALLEST.height, window.height),
})

export const readWindow = () => inColumn(Dimensions.get('window'))
/** The browser window is all the screen that the app has. */
export const readScreen = readWindow

/** The room that the app has right now. */
export const useAppWindow = () => inColumn(useWindowDimensions())

/** What can be seen at once: a sheet is never higher. */
export const useScreenHeight = () => useWindowDimensions().height

import { Dimensions, type ScaledSize, useWindowDimensions } from 'react-native'
import { PHONE_COLUMN_WIDTH } from '../phoneColumn'

/** In a wide browser window the app stands as a phone-sized column. */
const inColumn = (window: ScaledSize): ScaledSize => ({
  ...window,
  width: Math.min(window.width, PHONE_COLUMN_WIDTH),
})

export const readWindow = () => inColumn(Dimensions.get('window'))
/** The browser window is all the screen that the app has. */
export const readScreen = readWindow

/** The room that the app has right now. */
export const useAppWindow = () => inColumn(useWindowDimensions())

export const useScreenHeight = () => useWindowDimensions().height

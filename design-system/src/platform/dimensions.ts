import { Dimensions, useWindowDimensions } from 'react-native'

export const readWindow = () => Dimensions.get('window')
export const readScreen = () => Dimensions.get('screen')

/** The room that the app has right now. */
export const useAppWindow = useWindowDimensions

const screenHeight = readScreen().height
/** A phone's screen keeps its height. */
export const useScreenHeight = () => screenHeight

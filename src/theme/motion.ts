import { Easing } from 'react-native-reanimated'

/** Starts and ends gently. As a curve of its own it also works where browsers animate by themselves. */
export const easeInOut = Easing.bezier(0.42, 0, 0.58, 1)

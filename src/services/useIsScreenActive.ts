import { useIsFocused } from '@react-navigation/native'
import { useIsSplashAnimationFinished } from './signInState'

/** The screen is in front, and the splash no longer covers it. */
export function useIsScreenActive() {
  const { isSplashAnimationFinished } = useIsSplashAnimationFinished()
  return useIsFocused() && isSplashAnimationFinished
}

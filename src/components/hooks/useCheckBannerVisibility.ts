import { screenHeight } from '@brenvo/design-system'
import { useNavigation } from '@react-navigation/native'
import { type ComponentRef, useRef } from 'react'
import type { View } from 'react-native'

/** So much of a banner may be scrolled away above the screen while it still counts as seen. */
const HIDDEN_AT_TOP = 100

type Report = (isVisible: boolean, isScreenFocused: boolean) => void

/** Tells after each scroll whether people see the banner. */
export function useCheckBannerVisibility({ onViewportUpdated }: { onViewportUpdated: Report }) {
  const navigation = useNavigation()
  const bannerViewRef = useRef<ComponentRef<typeof View>>(null)

  const checkBannerVisibility = () =>
    bannerViewRef.current?.measureInWindow((_x, y, _width, height) => {
      if (!Number.isFinite(y) || !Number.isFinite(height)) {
        console.warn('Unable to measure the banner view.')
        return
      }
      const isVisible = y >= -HIDDEN_AT_TOP && y + height <= screenHeight
      onViewportUpdated(isVisible, navigation.isFocused())
    })
  return { bannerViewRef, checkBannerVisibility }
}

import { Extrapolation, interpolate } from 'react-native-reanimated'
import { spacing } from '../../tokens/spacing'

/** How far the neighbours are pulled in, so that the next banner peeks in. */
const SCROLLING_OFFSET = 3 * spacing[2]
const HORIZONTAL_PADDING = spacing.screenMargin

/** Where a banner stands, by its place beside the current one. */
export const customCarouselAnimation = (itemSize: number) => (place: number) => {
  'worklet'
  return {
    zIndex: Math.round(interpolate(place, [-1, 0, 1], [0, itemSize, 0], Extrapolation.CLAMP)),
    transform: [
      {
        translateX: interpolate(
          place,
          [-1, 0, 1],
          [SCROLLING_OFFSET - itemSize, 0, itemSize - SCROLLING_OFFSET],
        ),
      },
    ],
    width: itemSize - 2 * HORIZONTAL_PADDING,
  }
}

/** How many banners the carousel keeps drawn: at least one, or it throws. */
export const getWindowSizeThresholdBasedOnBannerLength = (count: number) =>
  count <= 5 ? Math.max(1, count - 1) : 3

import Svg, { Path } from 'react-native-svg'
import { colors } from '../tokens/colors'
import type { IconComponent, IconProps } from './createIcon'

/** The "b" of a bottle and a plate, in a box of 32. */
const bottle =
  'M4.7 1.9a.9.9 0 0 1 .9-.9h3.8a.9.9 0 0 1 .9.9v5.4c0 2.4 1.2 3.1 1.2 5.7v16.5a1.5 1.5 0 0 1-1.5 1.5h-5a1.5 1.5 0 0 1-1.5-1.5v-16.5c0-2.6 1.2-3.3 1.2-5.7z'
const plate =
  'M9.4 21.1a9.9 9.9 0 1 0 19.8 0a9.9 9.9 0 1 0-19.8 0zM14.4 21.1a4.9 4.9 0 1 1 9.8 0a4.9 4.9 0 1 1-9.8 0z'
/** "renvo" in Outfit Bold, standing right of the plate and as high as it. */
const letters =
  'M38.1 30.6L32.2 30.6L32.2 11.6L38.1 11.6L38.1 30.6M38.1 20.2L35.6 18.2Q36.4 14.9 38.1 13.1Q39.9 11.2 43 11.2Q44.4 11.2 45.4 11.6Q46.4 12.1 47.2 12.9L43.7 17.4Q43.3 17 42.7 16.7Q42.1 16.5 41.4 16.5Q39.9 16.5 39 17.4Q38.1 18.3 38.1 20.2M57.6 31Q54.5 31 52.1 29.7Q49.7 28.5 48.4 26.2Q47 23.9 47 21.1Q47 18.3 48.4 16Q49.7 13.8 52 12.5Q54.3 11.2 57.2 11.2Q60 11.2 62.1 12.4Q64.3 13.6 65.5 15.8Q66.7 17.9 66.7 20.7Q66.7 21.2 66.7 21.7Q66.6 22.3 66.5 23L50.1 23.1L50.1 19L63.9 19L61.4 20.7Q61.3 19 60.8 18Q60.4 16.9 59.5 16.3Q58.5 15.8 57.2 15.8Q55.8 15.8 54.8 16.4Q53.8 17 53.2 18.2Q52.6 19.4 52.6 21.1Q52.6 22.7 53.2 23.9Q53.8 25.1 54.9 25.8Q56.1 26.4 57.6 26.4Q59 26.4 60.1 25.9Q61.2 25.4 62.1 24.5L65.4 27.7Q64 29.4 62 30.2Q60 31 57.6 31M88.1 30.6L82.1 30.6L82.1 19.8Q82.1 18.3 81.2 17.4Q80.3 16.5 78.9 16.5Q77.9 16.5 77.2 16.9Q76.4 17.3 76 18Q75.6 18.8 75.6 19.8L73.3 18.6Q73.3 16.4 74.3 14.7Q75.2 13.1 77 12.2Q78.7 11.2 80.9 11.2Q83 11.2 84.6 12.2Q86.2 13.2 87.2 14.9Q88.1 16.5 88.1 18.4L88.1 30.6M75.6 30.6L69.6 30.6L69.6 11.6L75.6 11.6M102.7 30.6L97.9 30.6L89.8 11.6L96.3 11.6L101.7 27.4L98.9 27.4L104.4 11.6L110.7 11.6M121.5 31Q118.5 31 116.2 29.7Q113.8 28.4 112.5 26.1Q111.1 23.9 111.1 21.1Q111.1 18.3 112.5 16Q113.8 13.8 116.2 12.5Q118.5 11.2 121.5 11.2Q124.4 11.2 126.8 12.5Q129.1 13.8 130.5 16Q131.8 18.3 131.8 21.1Q131.8 23.9 130.5 26.1Q129.1 28.4 126.8 29.7Q124.4 31 121.5 31M121.5 25.6Q122.7 25.6 123.7 25Q124.7 24.5 125.2 23.4Q125.7 22.4 125.7 21.1Q125.7 19.7 125.2 18.7Q124.7 17.7 123.7 17.2Q122.7 16.6 121.5 16.6Q120.2 16.6 119.2 17.2Q118.3 17.7 117.7 18.8Q117.2 19.8 117.2 21.1Q117.2 22.4 117.7 23.4Q118.3 24.5 119.2 25Q120.2 25.6 121.5 25.6'

type Props = IconProps & { ownColor: string }

function Mark({ width, height, color, ownColor, fill: _, ...rest }: Props) {
  const size = width ?? height ?? 32
  return (
    <Svg width={size} height={height ?? size} viewBox="0 0 32 32" {...rest}>
      <Path d={bottle} fill={color || ownColor} />
      <Path d={plate} fill={color || ownColor} fillRule="evenodd" />
    </Svg>
  )
}

const WORD_WIDTH = 129
const WORD_HEIGHT = 30

/** The whole name. It keeps its proportions when only one side is given. */
function WordMark({ width, height, color, ownColor, fill: _, ...rest }: Props) {
  const drawnWidth = width ?? ((height ?? 23) * WORD_WIDTH) / WORD_HEIGHT
  return (
    <Svg
      width={drawnWidth}
      height={height ?? (drawnWidth * WORD_HEIGHT) / WORD_WIDTH}
      viewBox={`3.5 1 ${WORD_WIDTH} ${WORD_HEIGHT}`}
      {...rest}
    >
      <Path d={bottle} fill={color || ownColor} />
      <Path d={plate} fill={color || ownColor} fillRule="evenodd" />
      <Path d={letters} fill={color || ownColor} />
    </Svg>
  )
}

export const BrenvoGreenLogoIcon: IconComponent = props => <Mark ownColor={colors.green[50]} {...props} />
export const BrenvoBlackLettersLogo: IconComponent = props => (
  <WordMark ownColor={colors.bluewhale[100]} {...props} />
)
export const BrenvoOnboardingLogo: IconComponent = props => <WordMark ownColor={colors.white} {...props} />
export const AppLogo: IconComponent = props => <WordMark ownColor={colors.green[50]} {...props} />
export const AppLogoIcon: IconComponent = props => <Mark ownColor={colors.bluewhale[100]} {...props} />

import { Image } from 'expo-image'

export type PictureProps = {
  source: string
  width: number
  height: number
  opacity: number
  testID?: string
  onError: () => void
}

/** A picture from the network, whole and undistorted. */
export const Picture = ({ source, testID, onError, ...style }: PictureProps) => (
  <Image
    source={source}
    recyclingKey={source}
    contentFit="contain"
    testID={testID}
    onError={onError}
    style={style}
  />
)

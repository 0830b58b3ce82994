import { Image } from 'expo-image'

export type RemoteImageProps = {
  source: string
  width: number
  height: number
  opacity: number
  testID?: string
  onError: () => void
}

/** A picture from the network, whole and undistorted. */
export const RemoteImage = ({ source, testID, onError, ...style }: RemoteImageProps) => (
  <Image
    source={source}
    recyclingKey={source}
    contentFit="contain"
    testID={testID}
    onError={onError}
    style={style}
  />
)

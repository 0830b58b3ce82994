export type RemoteImageProps = {
  source: string
  width: number
  height: number
  opacity: number
  testID?: string
  onLoad?: () => void
  onError: () => void
}

/** Browsers keep and fade pictures by themselves; the phones' component takes them longer than the rest of a row. */
export const RemoteImage = ({ source, testID, onLoad, onError, ...style }: RemoteImageProps) => (
  <img
    // a recycled row never shows the picture before
    key={source}
    src={source}
    alt=""
    loading="lazy"
    decoding="async"
    draggable={false}
    data-testid={testID}
    onLoad={onLoad}
    onError={onError}
    // like any view, or it would lie below those that come before it
    style={{ ...style, objectFit: 'contain', position: 'relative' }}
  />
)

import { theme } from '../theme/theme'

const { productImageSize, productImageThumbnailSize } = theme.constants

/** Asks the picture's host for a small version; product pictures come as large as the maker sent them. */
export function resizeImage(url: string | undefined, isThumbnail = false): string | undefined {
  if (!url) return undefined
  const size = isThumbnail ? productImageThumbnailSize : productImageSize
  return `${url}?w=${size}&h=${size}`
}

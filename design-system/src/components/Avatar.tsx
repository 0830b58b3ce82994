import { Image } from 'expo-image'
import { useState } from 'react'
import { colors } from '../tokens/colors'
import { radius } from '../tokens/spacing'
import { Container } from './base/Container'
import { Text } from './base/Text'
import { getInitials } from './getInitials'

type Props = {
  customerName?: string
  image?: string
  disabled?: boolean
  backgroundColor?: string
  width?: number
  height?: number
  borderRadius?: number
}

/** Shows an image, or else the initials of the name. An image that failed to load isn't retried. */
export function Avatar({
  customerName,
  image,
  disabled,
  backgroundColor = colors.surface.subtle.default,
  width = 40,
  height = 40,
  borderRadius = radius.full,
}: Props) {
  const [hasFailed, setHasFailed] = useState(false)
  const frame = {
    width,
    height,
    borderRadius,
    backgroundColor: disabled ? colors.surface.disabled.default : backgroundColor,
  }
  return (
    <Container aria-hidden justifyContent="center" alignItems="center" style={frame}>
      {image && !hasFailed ? (
        <Image accessibilityLabel="" source={image} style={frame} onError={() => setHasFailed(true)} />
      ) : (
        <Text
          variant={height < 28 ? 'footnoteMediumBold' : 'captionMediumBold'}
          numberOfLines={1}
          style={{ color: disabled ? colors.text.disabled.dark : colors.text.secondary.default }}
        >
          {getInitials(customerName)}
        </Text>
      )}
    </Container>
  )
}

import { Container, Text as LibraryText } from '@brenvo/design-system'
import type { ReactNode } from 'react'
import type { LayoutChangeEvent } from 'react-native'

export type HandleLayout = (title: string) => (event: LayoutChangeEvent) => void

type Props = { title: string; handleLayout: HandleLayout; children: ReactNode }

/** A section of the merchant selector. The selector's header shows the title of the visible section. */
export const Section = ({ title, handleLayout, children }: Props) => (
  <Container gap="3" onLayout={handleLayout(title)}>
    <LibraryText variant="copyMediumBold" role="heading">
      {title}
    </LibraryText>
    {children}
  </Container>
)

import { Container, Text as LibraryText } from '@brenvo/design-system'
import type { ReactNode } from 'react'
import type { LayoutChangeEvent } from 'react-native'

export type HandleLayout = (title: string) => (event: LayoutChangeEvent) => void

type Props = { title: string; handleLayout: HandleLayout; children: ReactNode }

/** A part of the sheet. Its title moves up into the header while one scrolls through it. */
export const Section = ({ title, handleLayout, children }: Props) => (
  <Container gap="3" onLayout={handleLayout(title)}>
    <LibraryText variant="copyMediumBold" role="heading">
      {title}
    </LibraryText>
    {children}
  </Container>
)

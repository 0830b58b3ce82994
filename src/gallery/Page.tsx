import { Container, Divider as LibraryDivider, Text as LibraryText } from '@brenvo/design-system'
import type { ReactNode } from 'react'
import { ScrollView } from 'react-native'
import { theme } from '../theme/theme'

const { spacing } = theme

export function Page({ children }: { children: ReactNode }) {
  return <ScrollView contentContainerStyle={{ paddingBottom: spacing[16] }}>{children}</ScrollView>
}

export function Example({ title, children }: { title: string; children: ReactNode }) {
  return (
    <>
      <Container gap="3" style={{ paddingHorizontal: spacing.screenMargin, paddingVertical: spacing[6] }}>
        <LibraryText variant="captionMediumBold" style={{ color: theme.colors.gray[60] }}>
          {title}
        </LibraryText>
        {children}
      </Container>
      <LibraryDivider />
    </>
  )
}

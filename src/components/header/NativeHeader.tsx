import { Container, NON_BREAKING_SPACE } from '@brenvo/design-system'
import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import { Text } from '../../theme/Text'
import { theme } from '../../theme/theme'
import { BackButton } from '../buttons/BackButton'

type Props = {
  title: string
  /** Continues the title: a count, as a rule. */
  titleComponent?: ReactNode
  rightComponent?: ReactNode
  goBack?: () => void
}

/** The heading of a screen that brings its own way back. */
export const NativeHeader = ({ title, titleComponent, rightComponent, goBack }: Props) => (
  <Container row justifyContent="space-between" alignItems="center" gap="4" style={styles.header}>
    <Container row alignItems="center" style={styles.left}>
      {goBack && <BackButton onPress={goBack} />}
      <Text variant="title" role="heading" style={styles.left}>
        {title}
        {NON_BREAKING_SPACE}
        {titleComponent}
      </Text>
    </Container>
    {rightComponent}
  </Container>
)

const styles = StyleSheet.create({ header: { paddingVertical: theme.spacing[3] }, left: { flexShrink: 1 } })

import { ChevronRight, Container, DrillDownElement, Text as LibraryText } from '@brenvo/design-system'
import type { ReactNode } from 'react'
import { useAppTranslations } from '../../i18n/TranslationContext'
import { useOfflineStatus } from '../../services/connection'
import { theme } from '../../theme/theme'
import { Placeholders, type Shapes } from './Placeholders'

/** So many lists, and so many orders, stand on Home. */
export const SHOWN_ROWS = 2

export const ShortList = ({ title, children }: { title: string; children: ReactNode }) => (
  <Container gap="3">
    <LibraryText variant="copyMediumBold" role="heading">
      {title}
    </LibraryText>
    <Container gap="2">{children}</Container>
  </Container>
)

/** The last row of a short list leads to the whole of it. */
export const ShowAll = (row: { title: string; testID: string; onPress: () => void }) => (
  <DrillDownElement
    {...row}
    position="single"
    variation="highlight"
    iconRight={<ChevronRight width={16} height={16} color={theme.colors.plum[50]} />}
  />
)

type UnreadProps = { title: string; placeholders: Shapes; didFail: boolean; retry: () => void }

/** Only a list that could be read is known to be empty. */
export function UnreadList({ title, placeholders, didFail, retry }: UnreadProps) {
  const { i18n } = useAppTranslations(['i18n'])
  const { isOffline } = useOfflineStatus()
  if (!isOffline && !didFail) return <Placeholders of={placeholders} />
  return (
    <ShortList title={title}>
      <LibraryText variant="copyMediumRegular">
        {i18n.t(isOffline ? 'global.offlineButton' : 'global.somethingWentWrong')}
      </LibraryText>
      {!isOffline && (
        <DrillDownElement
          position="single"
          variation="highlight"
          title={i18n.t('global.retry')}
          onPress={retry}
        />
      )}
    </ShortList>
  )
}

import { useAppTranslations } from '../i18n/TranslationContext'
import { ListEmptyMessage } from './ListEmptyMessage'

/** Stands in for what can't be read without a line. */
export function OfflineMessage() {
  const { i18n } = useAppTranslations(['i18n'])
  return <ListEmptyMessage message={i18n.t('global.offlineButton')} />
}

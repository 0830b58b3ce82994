import { ScreenContainer } from '../../components/layout/ScreenContainer'
import { useAppTranslations } from '../../i18n/TranslationContext'

export function ChatScreen() {
  const { i18n } = useAppTranslations(['i18n'])
  return <ScreenContainer mainHeader={i18n.t('bottomNavigation.chat')} />
}

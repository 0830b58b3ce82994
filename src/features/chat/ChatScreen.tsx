import { ScreenContainer } from '../../components/layout/ScreenContainer'
import { useAppTranslations } from '../../i18n/TranslationContext'
import { NavigationWrapper } from '../../navigation/navigationRef'
import { useBlockerPopup } from '../merchants/terms/useBlockerPopup'

export function ChatScreen() {
  const { i18n } = useAppTranslations(['i18n'])
  useBlockerPopup({ onDismiss: () => void NavigationWrapper.resetToHomeScreen() })
  return <ScreenContainer mainHeader={i18n.t('bottomNavigation.chat')} />
}

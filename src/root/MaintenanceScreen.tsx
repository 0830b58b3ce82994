import { UnderMaintenanceIcon } from '@brenvo/design-system'
import { NoticeScreen } from '../components/NoticeScreen'
import { useAppTranslations } from '../i18n/TranslationContext'

/** Replaces all screens until the remote config ends the maintenance. The user needn't restart the app. */
export function MaintenanceScreen() {
  const { i18n } = useAppTranslations(['i18n'])
  return (
    <NoticeScreen
      testID="maintenance-screen"
      title={i18n.t('maintenanceScreen.title')}
      text={i18n.t('maintenanceScreen.explanation')}
    >
      <UnderMaintenanceIcon width={118} height={118} />
    </NoticeScreen>
  )
}

import { FAQIcon } from '@brenvo/design-system'
import { HeaderIconButton } from '../components/header/HeaderIconButton'
import { usePopupContext } from '../components/popup/PopupContext'
import { POPUP_ID } from '../components/popup/popupIds'
import { useAppTranslations } from '../i18n/TranslationContext'
import { Analytics, analyticsKeys } from '../services/eventAnalytics'

/** Tells what makes a password good, where one is chosen. */
export function PasswordHintHeaderButton() {
  const { i18n } = useAppTranslations(['i18n'])
  const { showPopup } = usePopupContext(['showPopup'])
  const title = i18n.t('pendingPasswordScreen.passwordSecurityInfoTitle')
  return (
    <HeaderIconButton
      icon={<FAQIcon width={24} height={24} />}
      label={title}
      onPress={() => {
        showPopup({
          id: POPUP_ID.PASSWORD_INFO,
          title,
          body: i18n.t('pendingPasswordScreen.passwordSecurityInfoDescription'),
          actionButtonText: i18n.t('global.ok'),
        })
        Analytics.logEvent(analyticsKeys.registration.clickPhoneHelp)
      }}
    />
  )
}

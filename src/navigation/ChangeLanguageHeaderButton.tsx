import { LanguageSwitchHeaderButton } from '../components/header/LanguageSwitchHeaderButton'
import { useLanguagePopup } from '../components/popup/LanguagePopup'
import { getCodeFromLocale } from '../i18n/languages'
import { useAppTranslations } from '../i18n/TranslationContext'

export function ChangeLanguageHeaderButton() {
  const { i18n } = useAppTranslations(['i18n'])
  const chooseLanguage = useLanguagePopup()
  return (
    <LanguageSwitchHeaderButton
      currentLocale={getCodeFromLocale(i18n.locale).toUpperCase()}
      onPress={chooseLanguage}
    />
  )
}

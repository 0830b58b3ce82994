import { useEffect, useState } from 'react'
import { NoticeScreen } from '../components/NoticeScreen'
import { initI18n, loadTexts } from '../i18n/initI18n'
import { fetchStoredLocale } from '../i18n/storedLocale'
import type { AppI18n } from '../i18n/translate'

/**
 * Shown while the app is open in another browser tab. Only that tab can read the chosen language from the
 * storage, so this screen uses the browser's language.
 */
export function AlreadyOpenInOtherTabScreen() {
  const [i18n, setI18n] = useState<AppI18n>()
  useEffect(() => {
    const { systemLocale } = fetchStoredLocale()
    loadTexts(systemLocale).then(
      () => setI18n(initI18n(systemLocale)),
      () => setI18n(initI18n()),
    )
  }, [])
  if (!i18n) return null
  return (
    <NoticeScreen testID="other-tab-screen" title={i18n.t('otherTab.title')} text={i18n.t('otherTab.text')} />
  )
}

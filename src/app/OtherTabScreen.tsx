import { useEffect, useState } from 'react'
import { NoticeScreen } from '../components/NoticeScreen'
import { initI18n, loadTexts } from '../i18n/initI18n'
import { fetchStoredLocale } from '../i18n/storedLocale'
import type { AppTexts } from '../i18n/translate'

/** What a browser tab shows while the app runs in another. The store is that one's, so it speaks as the browser does. */
export function OtherTabScreen() {
  const [i18n, setI18n] = useState<AppTexts>()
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

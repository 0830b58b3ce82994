import { useEffect, useState } from 'react'
import { ScreenContainer } from '../../../components/layout/ScreenContainer'
import { LoadingOverlay } from '../../../components/overlays/LoadingOverlay'
import { FramedPage } from '../../../components/WebView'
import { useAppTranslations } from '../../../i18n/TranslationContext'

/** The start of the app does not pay for a text that hardly anybody opens. */
const loadPage = async () => (await import('./licensesPage')).licensesPage

export function LicensesScreen() {
  const { i18n } = useAppTranslations(['i18n'])
  const [html, setHtml] = useState<string>()
  const [hasFailed, setHasFailed] = useState(false)
  useEffect(() => {
    // browsers fetch it, and may have no line
    if (!hasFailed) loadPage().then(setHtml, () => setHasFailed(true))
  }, [hasFailed])

  const heading = i18n.t('accountScreen.navigation.licenses')
  return (
    <ScreenContainer
      testID="LicensesScreen"
      useStaticContainer
      applyScreenPaddings={false}
      mainHeader={<ScreenContainer.TemporaryDisplayHeader heading={heading} />}
    >
      {html ? (
        <FramedPage title={heading} source={{ html }} />
      ) : (
        <LoadingOverlay loading={!hasFailed} showRetry retry={() => setHasFailed(false)} />
      )}
    </ScreenContainer>
  )
}

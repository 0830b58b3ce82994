import { type ReactNode, useEffect, useRef, useState } from 'react'
import { setPageLanguage } from '../platform/pageLanguage'
import { useOfflineStatus } from '../services/connection'
import { createFieldContext } from '../services/fieldContext'
import { logError } from '../services/logging'
import {
  AuthenticationState,
  useAuthenticationState,
  useIsSplashAnimationFinished,
} from '../services/signInState'
import { ActionTypes, Synchronizer } from '../services/synchronizer'
import { initI18n, loadTexts } from './initI18n'
import { useLocaleContext } from './LocaleContext'
import type { AppTexts } from './translate'
import { useFetchTranslations } from './useFetchTranslations'

type TranslationContext = { i18n: AppTexts; status: 'IDLE' | 'UPDATING' | 'ERROR' }

const [Provider, useFields] = createFieldContext<TranslationContext>('TranslationContext')
export const useAppTranslations = useFields

/** The texts of the app's language: those built in, and over them what the translation service knows better. */
export function TranslationContextProvider({ children }: { children: ReactNode }) {
  const { appLocale, attempt } = useLocaleContext(['appLocale', 'attempt'])
  const { isOffline } = useOfflineStatus()
  const { authenticationState } = useAuthenticationState()
  const { isSplashAnimationFinished } = useIsSplashAnimationFinished()
  const { data: remoteTexts, isLoading } = useFetchTranslations({
    newLocale: appLocale,
    isAuthenticated: authenticationState === AuthenticationState.AUTHENTICATED,
    isOffline,
  })
  const [shown, setShown] = useState<Shown>(() => ({ i18n: initI18n() }))
  const [status, setStatus] = useState<TranslationContext['status']>('IDLE')
  const newestBuild = useRef(0)

  const isCurrent = shown.i18n.locale === appLocale && shown.remoteTexts === remoteTexts
  // Only a change of language waits. The start takes the texts that the device has, or it would be German.
  const waitsForLine = isOffline && attempt > 0
  const waitsForTexts = isLoading && isSplashAnimationFinished
  const canBuild = !isCurrent && !waitsForLine && !waitsForTexts
  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt, and a line that returns, tries again what failed
  useEffect(() => {
    if (!canBuild) return
    newestBuild.current++
    const turn = newestBuild.current
    const build = async () => {
      setStatus('UPDATING')
      await loadTexts(appLocale)
      if (turn !== newestBuild.current) return
      const i18n = initI18n(appLocale)
      i18n.store({ [appLocale]: remoteTexts })
      setShown({ i18n, remoteTexts })
      Synchronizer.getInstance().dispatch({ type: ActionTypes.I18N_UPDATED })
      setStatus('IDLE')
    }
    build().catch(error => {
      logError(`Error in TranslationContextProvider —> ${error}`)
      if (turn === newestBuild.current) setStatus('ERROR')
    })
  }, [canBuild, appLocale, remoteTexts, attempt, isOffline])

  const { locale } = shown.i18n
  useEffect(() => setPageLanguage(locale), [locale])

  // who returns to the language that is shown has left behind the one that failed
  return <Provider value={{ i18n: shown.i18n, status: isCurrent ? 'IDLE' : status }}>{children}</Provider>
}

type Shown = { i18n: AppTexts; remoteTexts?: unknown }

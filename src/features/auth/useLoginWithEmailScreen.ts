import { AnalyticsCore } from '@brenvo/analytics'
import { useEffect, useState } from 'react'
import { useSingleRun } from '../../components/hooks/useSingleRun'
import { showSnackbar } from '../../components/snackbar/snackbar'
import type { ParamsOf } from '../../navigation/routes'
import { useAnalyticsContext } from '../../services/AnalyticsContext'
import { useOfflineStatus } from '../../services/connection'
import { logError, trackAction } from '../../services/logging'
import { monitoringEvents } from '../../services/monitoringEvents'
import { handleLogin } from '../../services/signIn'
import { useLogin } from '../../services/signInState'
import { useUserEmail, useUserStoreSetters } from './userStore'

const { Events } = AnalyticsCore

export function useLoginWithEmailScreen(params: ParamsOf<'LOGIN_WITH_EMAIL_SCREEN'>) {
  const { userEmail: email } = useUserEmail()
  const { setUserEmail } = useUserStoreSetters()
  const { isOffline } = useOfflineStatus()
  const { handleLogin: showSignedInApp } = useLogin()
  const { analytics } = useAnalyticsContext(['analytics'])
  const [password, setPassword] = useState('')
  const [isLoading, setIsLoading] = useState(false)
  const [showError, setShowError] = useState(false)

  // Whose shop is remembered: the address that the screen opened with, or the first one that was entered.
  const [contextEmail, setContextEmail] = useState(email)
  if (!contextEmail && email) setContextEmail(email)

  useArrivalMessage(params)

  const canSignIn = Boolean(email && password) && !showError && !isOffline

  const enter = async () => {
    if (!(await handleLogin({ email, password, contextEmail })))
      throw 'Unsuccessful login attempt in LoginWithEmailScreen'
    trackAction(monitoringEvents.authenticate_success)
    await showSignedInApp()
  }
  const signIn = useSingleRun(async () => {
    if (!canSignIn) return
    setIsLoading(true)
    await enter().catch(error => {
      setShowError(true)
      logError(`Error in LoginWithEmailScreen._handleLogin —> ${error}`)
      analytics?.track(Events.getSignInError)
    })
    setIsLoading(false)
  })

  return {
    email,
    changeEmail: (text: string) => {
      setUserEmail(text.trim())
      setShowError(false)
    },
    password,
    changePassword: (text: string) => {
      setPassword(text)
      setShowError(false)
    },
    canSignIn,
    isOffline,
    isLoading,
    showError,
    signIn,
    /** Also tries on a button that is disabled tell something. */
    trackTouch: () =>
      analytics?.track(Events.clickSignIn, canSignIn ? undefined : { 'Button disabled': true }),
  }
}

/** Whoever was sent here reads why. */
function useArrivalMessage(params: ParamsOf<'LOGIN_WITH_EMAIL_SCREEN'>) {
  const { alreadyRegistered, isResetPassword } = params ?? {}
  useEffect(() => {
    if (alreadyRegistered)
      showSnackbar({ text: 'loginWithEmailScreen.emailAlreadyRegistered', screenWithTabbar: false })
    else if (isResetPassword)
      showSnackbar({ text: 'resetPasswordScreen.successMessage', screenWithTabbar: false })
  }, [alreadyRegistered, isResetPassword])
}

import { useEffect, useRef, useState } from 'react'
import { useSubmit } from '../../../components/hooks/useSubmit'
import { codesOf } from '../../../data/askGraphql'
import { CompleteRegistrationError } from '../../../data/graphqlSchema'
import { SessionOver } from '../../../data/runChange'
import { translate } from '../../../i18n/translate'
import { logError } from '../../../services/logging'
import { currentSession } from '../../../services/session'
import { handleLogin, handlePasswordResetErrors } from '../../../services/signIn'
import { useUserEmail } from '../userStore'
import { reportFailure } from './failures'
import type { PasswordEntry } from './PendingPasswordTemplate'
import { type Passwords, verifyPasswordReset, verifyRegistration } from './registrationOperations'
import { startVerification, type Verification } from './verification'

const SOMETHING_WENT_WRONG = 'pendingPasswordScreen.somethingWentWrong'
const { USER_NOT_FOUND, USER_STATUS_INVALID } = CompleteRegistrationError

const kinds = {
  pendingRegistration: {
    name: 'PendingPasswordScreen',
    verifyStep: '_verifyUser',
    verify: verifyRegistration,
    waitsForFirstAnswer: true,
  },
  pendingChangePassword: {
    name: 'PendingChangePasswordScreen',
    verifyStep: '_verifyPasswordReset',
    verify: verifyPasswordReset,
    waitsForFirstAnswer: false,
  },
}

class BadLink extends Error {}

type Steps = {
  screenType: keyof typeof kinds
  link: { userId: string; token: string }
  /** Sets the password, and gives the address to sign in with. */
  complete: (passwords: Passwords, entry: PasswordEntry) => Promise<string>
  /** Wherever the person is by then. */
  afterSignIn: (isSignedIn: boolean) => Promise<void>
  /** Only while the form is in front. */
  moveOn: (isSignedIn: boolean) => void
}

/** From a mailed link over the password to the sign-in. Gives the props of `PendingPasswordTemplate`. */
export function useNewPassword({
  screenType,
  link: { userId, token },
  complete,
  afterSignIn,
  moveOn,
}: Steps) {
  const { name, verifyStep, verify, waitsForFirstAnswer } = kinds[screenType]
  const { userEmail: contextEmail } = useUserEmail()
  const [errorMessage, setErrorMessage] = useState<string>()

  const verification = useRef<Verification>(undefined)
  useEffect(() => {
    verification.current = startVerification(() => verify({ id: userId, token }), `${name}.${verifyStep}`)
  }, [userId, token, verify, name, verifyStep])

  const { submit, isSending } = useSubmit({
    send: async (entry: PasswordEntry) => {
      const session = currentSession()
      const check = verification.current
      if (waitsForFirstAnswer) await check?.firstAnswer
      if (!(await check?.isGood())) throw new BadLink()

      const { password, passwordAgain: repeatPassword } = entry
      const email = await complete({ id: userId, password, repeatPassword }, entry)
      // whoever has signed in meanwhile stays who he is
      if (session.ended) throw new SessionOver()
      const isSignedIn = await handleLogin({ email, password, contextEmail })
      await afterSignIn(isSignedIn)
      return isSignedIn
    },
    onSuccess: moveOn,
    onFailure: error => setErrorMessage(explain(error, name)),
  })

  return {
    screenType,
    isLoading: isSending,
    errorMessage,
    onEdit: () => setErrorMessage(undefined),
    setPasswordCallback: submit,
  }
}

function explain(error: unknown, screen: string): string {
  if (error instanceof BadLink) return translate(SOMETHING_WENT_WRONG)
  const codes = codesOf(error)
  if (codes.includes(USER_NOT_FOUND) || codes.includes(USER_STATUS_INVALID))
    logError(`Error in ${screen}.onCompleted —> ${codes}`)
  if (codes.length > 0) return handlePasswordResetErrors(codes)
  return translate(
    reportFailure(error, {
      text: SOMETHING_WENT_WRONG,
      ofRequest: `Error in ${screen}.onError —> `,
      ofAnswer: `Error in ${screen}.onCompleted.catch —> `,
    }),
  )
}

import { Container } from '@brenvo/design-system'
import { useState } from 'react'
import { KeyboardDismissingButton } from '../../../components/buttons/KeyboardDismissingButton'
import { useSubmit } from '../../../components/hooks/useSubmit'
import { FormInput } from '../../../components/inputs/FormInput'
import { type Fields, useFields } from '../../../components/inputs/useFields'
import { showRefusal } from '../../../components/snackbar/errorMessages'
import { codesOf } from '../../../data/askGraphql'
import { RequestPasswordResetError } from '../../../data/graphqlSchema'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import type { TextKey } from '../../../i18n/texts/german'
import { Routes, type ScreenProps } from '../../../navigation/routes'
import { Text } from '../../../theme/Text'
import { AuthForm } from '../AuthForm'
import { emailField } from '../emailField'
import { useUserEmail, useUserStoreSetters } from '../userStore'
import { NETWORK_PROBLEMS, reportFailure } from './failures'
import { requestPasswordReset } from './registrationOperations'

const fields: Fields<'email'> = {
  email: { ...emailField, label: 'resetPasswordScreen.email', testID: 'resetPasswordScreenEmailInput' },
}

/** Asks for the link with which a forgotten password is replaced. */
export function ResetPasswordScreen({ navigation }: ScreenProps<'RESET_PASSWORD_SCREEN'>) {
  const { i18n } = useAppTranslations(['i18n'])
  const { userEmail: email } = useUserEmail()
  const { setUserEmail } = useUserStoreSetters()
  const [objection, setObjection] = useState<TextKey>()

  const { submit, button } = useSubmit({
    isRepeatable: true,
    send: async () => {
      setObjection(undefined)
      await requestPasswordReset({ email }).catch(error => {
        // a code that we don't know is no reason to think that no mail went out
        if (objectionTo(error) || codesOf(error).length === 0) throw error
      })
    },
    onSuccess: () => navigation.navigate(Routes.PENDING_RESET_PASSWORD_VERIFICATION_SCREEN),
    onFailure: error => (objectionTo(error) ? setObjection(objectionTo(error)) : showRequestFailure(error)),
  })
  const { field, frame } = useFields(fields, {
    values: { email },
    onChange: (_, text) => {
      setUserEmail(text)
      setObjection(undefined)
    },
    onDone: submit,
  })

  return (
    <AuthForm
      {...frame}
      headline={i18n.t('resetPasswordScreen.headline')}
      footer={
        <KeyboardDismissingButton
          testID="resetPasswordScreenRequestResetButton"
          type="secondary"
          text={i18n.t('resetPasswordScreen.requestResetButton')}
          {...button}
        />
      }
    >
      <Container gap="4">
        <Text variant="copyNewRegular">{i18n.t('resetPasswordScreen.userHelp')}</Text>
        <FormInput
          {...field('email')}
          showError={Boolean(objection)}
          error={objection && i18n.t(objection)}
          shouldShowErrorMessagePlaceholder
        />
      </Container>
    </AuthForm>
  )
}

function objectionTo(error: unknown): TextKey | undefined {
  const { EMAIL_INVALID, MAX_ATTEMPTS_REACHED } = RequestPasswordResetError
  if (codesOf(error).includes(EMAIL_INVALID)) return 'resetPasswordScreen.emailIsInvalidError'
  if (codesOf(error).includes(MAX_ATTEMPTS_REACHED)) return 'resetPasswordScreen.maxAttemptsReachedError'
  return undefined
}

function showRequestFailure(error: unknown) {
  const text = reportFailure(error, {
    text: 'global.somethingWentWrong',
    ofRequest: 'Error in ResetPasswordScreen.requestPasswordReset.onError —> ',
    ofAnswer: 'Error in ResetPasswordScreen.requestPasswordReset.onCompleted —> ',
  })
  showRefusal(
    text,
    `reset-password-screen-${text === NETWORK_PROBLEMS ? 'network' : 'generic'}-error-snackbar`,
  )
}

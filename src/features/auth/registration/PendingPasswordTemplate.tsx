import { Container } from '@brenvo/design-system'
import { useState } from 'react'
import { StatusBar } from 'react-native'
import { FormRegisterNewsletter } from '../../../components/inputs/consentFields'
import { FormInput } from '../../../components/inputs/FormInput'
import { useFields, useFieldValues } from '../../../components/inputs/useFields'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import { Text } from '../../../theme/Text'
import { AuthForm } from '../AuthForm'
import { WatchedButton } from '../WatchedButton'

export type PasswordEntry = { password: string; passwordAgain: string; newsletterAccepted: boolean }

type Props = {
  screenType: 'pendingRegistration' | 'pendingChangePassword'
  isLoading: boolean
  /** Marks both fields. */
  errorMessage?: string
  onEdit: () => void
  setPasswordCallback: (entry: PasswordEntry) => void
  onSubmitButtonTouch?: (info: { isButtonDisabled: boolean; isNewsletterAccepted: boolean }) => void
}

const secret = { type: 'password', autoCapitalize: 'none', autoComplete: 'new-password' } as const

/** A password, twice. Whether it is a good one, and the same both times, the service says. */
export function PendingPasswordTemplate({
  screenType,
  isLoading,
  errorMessage,
  onEdit,
  setPasswordCallback,
  onSubmitButtonTouch,
}: Props) {
  const { i18n } = useAppTranslations(['i18n'])
  const isRegistration = screenType === 'pendingRegistration'
  const texts = isRegistration ? 'pendingPasswordScreen' : 'pendingChangePasswordScreen'
  const fields = {
    password: { ...secret, label: `${texts}.password`, testID: 'PendingScreenPasswordInput' },
    passwordAgain: { ...secret, label: `${texts}.passwordAgain`, testID: 'PendingScreenPasswordAgainInput' },
  } as const
  const { values, onChange, isValid } = useFieldValues(fields)
  const [newsletterAccepted, setNewsletterAccepted] = useState(false)

  const submit = () => {
    if (isValid) setPasswordCallback({ ...values, newsletterAccepted })
  }
  const { field, frame } = useFields(fields, {
    values,
    onChange: (name, text) => {
      onChange(name, text)
      onEdit()
    },
    onDone: submit,
  })
  const showError = errorMessage !== undefined

  return (
    <AuthForm
      {...frame}
      headline={i18n.t(`${texts}.headline`)}
      footer={
        <WatchedButton
          testID="PendingScreenSendButton"
          text={i18n.t(`${texts}.sendButton`)}
          disabled={!isValid}
          loading={isLoading}
          onPress={submit}
          onTouch={() =>
            onSubmitButtonTouch?.({ isButtonDisabled: !isValid, isNewsletterAccepted: newsletterAccepted })
          }
        />
      }
    >
      <StatusBar barStyle="dark-content" />
      <Container gap="4">
        {!isRegistration && (
          <Text variant="copyNewRegular">{i18n.t('pendingChangePasswordScreen.subhead')}</Text>
        )}
        <FormInput {...field('password')} showError={showError} />
        <FormInput
          {...field('passwordAgain')}
          showError={showError}
          error={errorMessage}
          shouldShowErrorMessagePlaceholder
        />
        {isRegistration && (
          <FormRegisterNewsletter isSelected={newsletterAccepted} onPress={setNewsletterAccepted} />
        )}
      </Container>
    </AuthForm>
  )
}

import { Container } from '@brenvo/design-system'
import { FormMerchantTermsConditions, FormTermsConditions } from '../../../components/inputs/consentFields'
import { ErrorMessage } from '../../../components/inputs/ErrorMessage'
import { FormInput } from '../../../components/inputs/FormInput'
import { POPUP_ID } from '../../../components/popup/popupIds'
import { useShowHint } from '../../../components/popup/useShowHint'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import type { ScreenProps } from '../../../navigation/routes'
import { Analytics, analyticsKeys } from '../../../services/eventAnalytics'
import { AuthForm } from '../AuthForm'
import { OtherWayIn } from '../OtherWayIn'
import { WatchedButton } from '../WatchedButton'
import { useRegisterEmailNameScreen } from './useRegisterEmailNameScreen'

const HINTS = {
  companyName: POPUP_ID.COMPANY_NAME_HINT,
  email: POPUP_ID.EMAIL_HINT,
  mobile: POPUP_ID.PHONE_HINT,
}

export function RegisterEmailNameScreen(props: ScreenProps<'REGISTER_EMAIL_NAME_SCREEN'>) {
  const { i18n } = useAppTranslations(['i18n'])
  const showHint = useShowHint()
  const { field, consent, errorKey, ...screen } = useRegisterEmailNameScreen(props)
  const { isZYT, isQoV } = props.route.params ?? {}

  const explain = (topic: keyof typeof HINTS) => {
    showHint(
      HINTS[topic],
      `registerEmailNameScreen.${topic}HintHeading`,
      `registerEmailNameScreen.${topic}HintDisclaimer`,
    )
    Analytics.logEvent(analyticsKeys.registration.clickPhoneHelp)
  }

  return (
    <AuthForm
      testID="registerScreen"
      {...screen.frame}
      headline={i18n.t('registerEmailNameScreen.headline')}
      headlineTestID="registerScreenHeader"
      useStaticFooter
      footer={
        <OtherWayIn
          testID="login-link"
          question={i18n.t('registerEmailNameScreen.alreadyAtBrenvo')}
          text={i18n.t('registerEmailNameScreen.linkToLogin')}
          onPress={screen.navigateToLogin}
        />
      }
    >
      <Container gap="6">
        <Container gap="4">
          <FormInput {...field('companyName')} onHintPressed={() => explain('companyName')} />
          <Container row gap="3">
            <FormInput {...field('firstName')} />
            <FormInput {...field('lastName')} />
          </Container>
          <FormInput {...field('email')} onHintPressed={() => explain('email')} />
          <FormInput
            {...field('phone')}
            onFocus={screen.prefillPhone}
            onHintPressed={() => explain('mobile')}
          />
        </Container>
        <Container gap="4">
          <FormTermsConditions testID="termsAndConditions" {...consent('terms')} />
          {isZYT && <FormMerchantTermsConditions merchantType="zyt" {...consent('zyt')} />}
          {isQoV && <FormMerchantTermsConditions merchantType="qov" {...consent('qov')} />}
          {errorKey && (
            <ErrorMessage
              testID="registration-error-message"
              message={i18n.t(`registerEmailNameScreen.${errorKey}`)}
            />
          )}
        </Container>
        <WatchedButton
          testID="registerEmailNameSubmitButton"
          text={i18n.t('registerEmailNameScreen.register')}
          {...screen.button}
        />
      </Container>
    </AuthForm>
  )
}

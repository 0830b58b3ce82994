import { AnalyticsCore } from '@brenvo/analytics'
import { useState } from 'react'
import { useSubmit } from '../../../components/hooks/useSubmit'
import { useFields } from '../../../components/inputs/useFields'
import { showRefusal } from '../../../components/snackbar/errorMessages'
import { codesOf } from '../../../data/askGraphql'
import { useLocaleContext } from '../../../i18n/LocaleContext'
import { isLocaleSupported } from '../../../i18n/languages'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import { Routes, type ScreenProps } from '../../../navigation/routes'
import { useAnalyticsContext } from '../../../services/AnalyticsContext'
import { Analytics, analyticsKeys } from '../../../services/eventAnalytics'
import { logError } from '../../../services/logging'
import { registrationDate } from '../../../services/pageNames'
import { useUserStoreSetters } from '../userStore'
import { reportFailure } from './failures'
import {
  type FieldName,
  fields,
  isAboutField,
  type Marks,
  PHONE_PREFIX,
  withFaults,
} from './registrationForm'
import { type StartRegistrationInput, startRegistration } from './registrationOperations'
import { RegistrationStore, useRegistrationStore } from './registrationStore'
import { reportReferral } from './reportReferral'

const { Events } = AnalyticsCore

const wording = {
  text: 'registerEmailNameScreen.somethingWentWrong',
  ofRequest: 'Error in useStartRegistration.onError -> ',
  ofAnswer: 'Error in useStartRegistration.onCompleted.catch -> ',
} as const

export function useRegisterEmailNameScreen({ route, navigation }: ScreenProps<'REGISTER_EMAIL_NAME_SCREEN'>) {
  const { isZYT, isQoV } = route.params ?? {}
  const { analytics } = useAnalyticsContext(['analytics'])
  const store = useRegistrationStore()
  const start = useStartRegistration()
  const [typed, setTyped] = useState({ firstName: '', lastName: '', phone: '' })
  const [accepted, setAccepted] = useState({ terms: false, zyt: false, qov: false })
  const [marks, setMarks] = useState<Marks>({ invalid: [] })

  const values = { ...typed, companyName: store.companyName, email: store.userEmail }
  const hasAgreed = accepted.terms && (!isZYT || accepted.zyt) && (!isQoV || accepted.qov)

  const handleRegistrationErrors = (codes: readonly string[]) => {
    setMarks(before => withFaults(before, codes))
    if (codes.every(isAboutField)) return
    logError(`Error in RegisterEmailNameScreen.handleValidationErrors —> ${codes}`)
    showRefusal(wording.text)
  }

  const { submit, button, isSending } = useSubmit({
    isValid: hasAgreed && Object.values(values).every(Boolean),
    isRepeatable: true,
    send: () => {
      const { phone, ...person } = values
      return start({
        ...person,
        mobilePhone: phone.length > PHONE_PREFIX.length ? phone : '',
        tracking: RegistrationStore.referralTracking,
        customerInvitationId: store.customerInvitationUuid,
        customerTeamMemberInvitationToken: store.customerTeamMemberInvitationToken,
        termsAndConditionsAccepted: accepted.terms,
        ...(isZYT && { zytTermsAndConditionsAccepted: accepted.zyt }),
        ...(isQoV && { qoVTermsAndConditionsAccepted: accepted.qov }),
      })
    },
    onSuccess: link => navigation.navigate(Routes.PENDING_PASSWORD_SCREEN, link),
    onFailure: error => {
      if (codesOf(error).length > 0) handleRegistrationErrors(codesOf(error))
      else showRefusal(reportFailure(error, wording))
    },
  })
  const disabled = button.disabled || isSending

  const { field, frame } = useFields(fields, {
    values,
    onChange: (name, text) => {
      if (name === 'companyName') store.setCompanyName(text)
      else if (name === 'email') store.setUserEmail(text)
      else setTyped(before => ({ ...before, [name]: text }))
      setMarks(before => ({ ...before, invalid: before.invalid.filter(marked => marked !== name) }))
    },
    onDone: submit,
  })

  return {
    frame,
    field: (name: FieldName) => ({ ...field(name), showError: marks.invalid.includes(name) }),
    prefillPhone: () => setTyped(before => ({ ...before, phone: before.phone || PHONE_PREFIX })),
    consent: (name: keyof typeof accepted) => ({
      isSelected: accepted[name],
      onPress: (isSelected: boolean) => setAccepted(before => ({ ...before, [name]: isSelected })),
    }),
    errorKey: marks.invalid.length > 0 ? marks.errorKey : undefined,
    button: {
      ...button,
      disabled,
      onTouch: () =>
        analytics?.track(Events.clickRegister, { 'Button disabled': disabled, ...registrationDate() }),
    },
    navigateToLogin: () => {
      Analytics.logEvent(analyticsKeys.onboarding.register)
      navigation.replace(Routes.LOGIN_WITH_EMAIL_SCREEN)
      analytics?.track(Events.clickSwitchToSignIn)
    },
  }
}

/** Gives what the mailed link holds, too: nobody has to wait for that one. */
function useStartRegistration() {
  const { i18n } = useAppTranslations(['i18n'])
  const { setNewAppLocale } = useLocaleContext(['setNewAppLocale'])
  const { setUserId } = useUserStoreSetters()

  return async (input: StartRegistrationInput) => {
    const { errors, data } = await startRegistration({ input })
    if (!errors) throw new Error('The list of errors is missing')
    const { userUuid: userId, verificationToken: token } = data ?? {}
    if (!userId || !token) throw new Error('userUuid or verificationToken is missing or empty')
    setUserId(userId)
    if (isLocaleSupported(i18n.locale)) setNewAppLocale(i18n.locale)
    Analytics.logEvent(analyticsKeys.registration.clickNextRegister)
    reportReferral(analyticsKeys.referalTracking.registration)
    return { userId, token }
  }
}

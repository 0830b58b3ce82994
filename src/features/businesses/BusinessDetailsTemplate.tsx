import { Container } from '@brenvo/design-system'
import { KeyboardDismissingButton } from '../../components/buttons/KeyboardDismissingButton'
import { useSubmit } from '../../components/hooks/useSubmit'
import { AddressFields, addressFields } from '../../components/inputs/AddressFields'
import { ErrorMessage } from '../../components/inputs/ErrorMessage'
import { FormInput } from '../../components/inputs/FormInput'
import { ObligatoryNote } from '../../components/inputs/ObligatoryNote'
import { type Fields, useFields, useFieldValues } from '../../components/inputs/useFields'
import { ScreenContainer } from '../../components/layout/ScreenContainer'
import { showGenericError } from '../../components/snackbar/errorMessages'
import { useAppTranslations } from '../../i18n/TranslationContext'

const fields = {
  name: { label: 'businessDetailsScreen.companyInput', testID: 'NameInput' },
  ...addressFields({
    street: { label: 'businessDetailsScreen.street' },
    houseNumber: { label: 'businessDetailsScreen.streetNumber' },
    zip: { label: 'businessDetailsScreen.postnumber' },
    city: { label: 'businessDetailsScreen.location' },
  }),
  mobilePhone: { label: 'businessDetailsScreen.phonenumber', testID: 'MobilePhoneInput' },
} satisfies Fields<string>

const submitLabels = {
  addBussiness: 'addBusinessScreen.submitButton',
  updateBusiness: 'updateBusinessScreen.submitButton',
} as const

export type BusinessDetails = Record<keyof typeof fields | 'id' | 'country', string>

type Props<Answer> = {
  heading: string
  screenType: keyof typeof submitLabels
  /** What the fields start with. Leaving asks first while they differ from it. */
  initialBusiness?: Partial<BusinessDetails>
  /** Something newer is on its way, and nothing is sent before it shows. */
  isReading?: boolean
  /** The last request has failed. */
  showError: boolean
  /** What would be typed now could no longer be sent. */
  isLocked?: boolean
  /** The `send` of `useSubmit`, which tells what the others mean, too. */
  onSubmit: (business: BusinessDetails) => Promise<Answer>
  onSuccess: (answer: Answer) => unknown
  onLateSuccess: () => unknown
  onFailure?: (error: unknown) => void
  isRepeatable?: boolean
}

/** Name, address and phone number of a business. The screen around it brings the request, and what follows. */
export function BusinessDetailsTemplate<Answer>({
  heading,
  screenType,
  initialBusiness,
  isReading = false,
  showError,
  isLocked,
  onSubmit,
  onFailure,
  ...form
}: Props<Answer>) {
  const { i18n } = useAppTranslations(['i18n'])
  const { id = '', country = '' } = initialBusiness ?? {}
  const { isValid, isChanged, ...texts } = useFieldValues(fields, initialBusiness)
  const { submit, button } = useSubmit({
    ...form,
    isValid: isValid && !isReading,
    isChanged,
    send: () => onSubmit({ ...texts.values, id, country }),
    onFailure(error, { isInFront }) {
      // nobody would see the line under the fields
      if (!isInFront) showGenericError()
      onFailure?.(error)
    },
  })
  const { field, frame } = useFields(fields, { ...texts, onDone: submit, disabled: isLocked })

  return (
    <ScreenContainer
      {...frame}
      testID="business-details"
      mainHeader={heading}
      footer={
        <KeyboardDismissingButton
          {...button}
          loading={button.loading || isReading}
          testID="submit-button"
          text={i18n.t(submitLabels[screenType])}
        />
      }
    >
      <Container gap="4">
        <FormInput {...field('name')} />
        <AddressFields field={field} />
        <FormInput {...field('mobilePhone')} />
        <ObligatoryNote />
        {showError && <ErrorMessage message={i18n.t('businessDetailsScreen.somethingWentWrong')} />}
      </Container>
    </ScreenContainer>
  )
}

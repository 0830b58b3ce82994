import { Container } from '@brenvo/design-system'
import { KeyboardDismissingButton } from '../../../components/buttons/KeyboardDismissingButton'
import { AddressFields } from '../../../components/inputs/AddressFields'
import { FormInput } from '../../../components/inputs/FormInput'
import { ObligatoryNote } from '../../../components/inputs/ObligatoryNote'
import { ScreenContainer } from '../../../components/layout/ScreenContainer'
import { LoadingOverlay } from '../../../components/overlays/LoadingOverlay'
import { POPUP_ID } from '../../../components/popup/popupIds'
import { useShowHint } from '../../../components/popup/useShowHint'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import type { ScreenProps } from '../../../navigation/routes'
import { useAddUGCMerchantScreen } from './useAddUGCMerchantScreen'

const HINTS = { merchantEmail: POPUP_ID.MERCHANT_EMAIL_HINT, customerNumber: POPUP_ID.CUSTOMER_NUMBER_HINT }

/** A merchant without integration is entered by hand, and gets his orders by mail. */
export function AddUGCMerchantScreen({ route }: ScreenProps<'ADD_UGC_MERCHANT'>) {
  const { i18n } = useAppTranslations(['i18n'])
  const { frame, field, errorOf, isSending, button } = useAddUGCMerchantScreen(route.params)
  const showHint = useShowHint()
  const explain = (topic: keyof typeof HINTS) =>
    showHint(
      HINTS[topic],
      `addEditUGCMerchantScreen.input.${topic}Title`,
      `addEditUGCMerchantScreen.input.${topic}Message`,
    )

  return (
    <ScreenContainer
      {...frame}
      testID="add-ugc-merchant-screen"
      mainHeader={route.params.customerName}
      loadingComponent={<LoadingOverlay loading={isSending} />}
      footer={
        <KeyboardDismissingButton {...button} testID="SaveMerchantButton" text={i18n.t('global.add')} />
      }
    >
      <Container gap="4">
        <FormInput {...field('name')} />
        <FormInput {...field('email')} {...errorOf('email')} onHintPressed={() => explain('merchantEmail')} />
        <FormInput {...field('merchantCustomerId')} onHintPressed={() => explain('customerNumber')} />
        <AddressFields field={field} />
        <FormInput {...field('mobilePhone')} {...errorOf('mobilePhone')} />
        <ObligatoryNote />
      </Container>
    </ScreenContainer>
  )
}

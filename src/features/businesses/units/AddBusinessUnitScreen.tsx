import { KeyboardDismissingButton } from '../../../components/buttons/KeyboardDismissingButton'
import { ScreenContainer } from '../../../components/layout/ScreenContainer'
import { LoadingOverlay } from '../../../components/overlays/LoadingOverlay'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import type { ScreenProps } from '../../../navigation/routes'
import { UnitInputs } from './UnitInputs'
import { useAddBusinessUnitScreen } from './useAddBusinessUnitScreen'

/** One more address to which a merchant without integration delivers. */
export function AddBusinessUnitScreen({ route }: ScreenProps<'ADD_BUSINESS_UNIT'>) {
  const { i18n } = useAppTranslations(['i18n'])
  const { frame, field, button, veil } = useAddBusinessUnitScreen(route.params.merchantConnectionId)
  return (
    <ScreenContainer
      {...frame}
      testID="add-business-unit-screen"
      mainHeader={i18n.t('addEditBusinessUnitScreen.createHeader')}
      loadingComponent={<LoadingOverlay {...veil} />}
      footer={
        <KeyboardDismissingButton {...button} testID="SaveBusinessUnitButton" text={i18n.t('global.save')} />
      }
    >
      <UnitInputs field={field} />
    </ScreenContainer>
  )
}

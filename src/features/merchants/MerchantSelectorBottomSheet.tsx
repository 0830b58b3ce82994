import { Text, UnitCard } from '@brenvo/design-system'
import { StyleSheet, View } from 'react-native'
import { DialogueSheet } from '../../components/sheets/DialogueSheet'
import { useSheetScreen } from '../../components/sheets/useSheetScreen'
import { useAppTranslations } from '../../i18n/TranslationContext'
import { NavigationWrapper } from '../../navigation/navigationRef'
import { ActionTypes, Synchronizer } from '../../services/synchronizer'
import { theme } from '../../theme/theme'
import { idsOf, isSameSelection, type Selection } from './activeSelection'
import { useMerchantContext } from './MerchantContext'

/** All places that the person can order for, by merchant. */
export function MerchantSelectorBottomSheet() {
  const { i18n } = useAppTranslations(['i18n'])
  const { customerDetails } = useMerchantContext(['customerDetails'])
  const { sheet, close, closeThen } = useSheetScreen()
  const active = idsOf({
    customer: customerDetails.activeCustomer,
    connection: customerDetails.activeMerchantConnection,
    unit: customerDetails.activeBusinessUnit,
  })

  const pick = (selection: Selection) => {
    const ids = idsOf(selection)
    const shouldResetCartState = ids.customerBusinessUnitId !== active.customerBusinessUnitId
    customerDetails.setActiveMerchantSelection(
      ids.customerId,
      ids.merchantConnectionId,
      ids.customerBusinessUnitId,
    )
    Synchronizer.getInstance().dispatch({
      type: ActionTypes.BUSINESS_UNIT_CHANGED,
      payload: { shouldResetCartState },
    })
    closeThen(() => void NavigationWrapper.resetToHomeScreen({ changedCustomerBusiness: true }))
  }

  return (
    <DialogueSheet {...sheet} title={i18n.t('merchantSelectorScreen.switchShopsTitle')} onClosePress={close}>
      {customerDetails.customerList.flatMap(customer =>
        customer.attributes.merchantConnections
          .filter(connection => connection.customerConnectionStatus === 'ACTIVE')
          .map(connection => (
            <View key={connection.merchantConnectionId} style={styles.merchant}>
              <Text variant="headingTitle2">{connection.merchant.name}</Text>
              {connection.customerBusinessUnits.map(unit => {
                const selection = { customer, connection, unit }
                return (
                  <UnitCard
                    key={unit.customerBusinessUnitUuid}
                    type="single"
                    testID={`unit-${unit.customerBusinessUnitUuid}`}
                    variation={isSameSelection(idsOf(selection), active) ? 'selected' : 'base'}
                    title={unit.name}
                    address={`${unit.address.street} ${unit.address.houseNumber}, ${unit.address.zip} ${unit.address.city}`}
                    onPress={() => pick(selection)}
                  />
                )
              })}
            </View>
          )),
      )}
    </DialogueSheet>
  )
}

const styles = StyleSheet.create({ merchant: { gap: theme.spacing[3] } })

import { useEffect } from 'react'
import { Loader } from '../../components/Loader'
import { ScreenContainer } from '../../components/layout/ScreenContainer'
import { showSnackbar } from '../../components/snackbar/snackbar'
import { useAppTranslations } from '../../i18n/TranslationContext'
import { NavigationWrapper } from '../../navigation/navigationRef'
import { Routes, type ScreenProps } from '../../navigation/routes'
import { useHasRoute } from '../../navigation/useHasRoute'
import { Text } from '../../theme/Text'
import { theme } from '../../theme/theme'
import { DeactivatedMerchantNotification } from '../merchants/connections/DeactivatedMerchantNotification'
import { PendingConnectionCard } from '../merchants/connections/PendingConnectionCard'
import { usePendingConnections } from '../merchants/connections/usePendingConnections'
import { useMerchantContext } from '../merchants/MerchantContext'
import { NoCustomers } from '../merchants/switching/NoCustomers'
import { useBlockerPopup } from '../merchants/terms/useBlockerPopup'
import { ListsOnHome } from './ListsOnHome'

export function HomeScreen({ navigation, route }: ScreenProps<'HOME'>) {
  const { i18n } = useAppTranslations(['i18n'])
  const { customerDetails, activeMerchantDetails } = useMerchantContext([
    'customerDetails',
    'activeMerchantDetails',
  ])
  const { activeCustomer, activeMerchant, isActiveMerchantDeactivated } = customerDetails
  const canSearch = useHasRoute(Routes.MERCHANT_SEARCH)
  const pendingConnections = usePendingConnections()
  const { email = '', mobilePhone: phoneNumber = '' } =
    activeMerchantDetails.result?.contact?.attributes ?? {}
  useBlockerPopup({ isUndismissable: true })

  const changedCustomerBusiness = route.params?.changedCustomerBusiness
  useEffect(() => {
    if (!changedCustomerBusiness) return
    showSnackbar({ text: 'merchantHomeScreen.changeBusinessSuccess', snackType: 'success' })
    navigation.setParams({ changedCustomerBusiness: false })
  }, [changedCustomerBusiness, navigation])

  return (
    <ScreenContainer
      style={{ gap: theme.spacing[4] }}
      mainHeader={
        <Text variant="title" role="heading" testID="active-shop">
          {activeMerchant?.name ?? activeCustomer?.attributes.name}
        </Text>
      }
    >
      {activeMerchant ? (
        <Text variant="copyRegular">{customerDetails.activeBusinessUnit?.name}</Text>
      ) : customerDetails.customerListLoading ? (
        <Loader size="large" />
      ) : (
        <NoCustomers />
      )}
      {activeMerchant && <ListsOnHome />}
      {pendingConnections.map((connection, index) => (
        <PendingConnectionCard
          key={connection.merchantConnectionId}
          conn={connection}
          cardIndex={index}
          merchantInfo={{ email, phoneNumber }}
        />
      ))}
      {pendingConnections.length === 0 && isActiveMerchantDeactivated && (
        <DeactivatedMerchantNotification
          title={i18n.t('merchantConnectionStatus.deactivated.title')}
          subtitle={i18n.t('merchantConnectionStatus.deactivated.description')}
          buttonText={i18n.t('merchantConnectionStatus.deactivated.cta')}
          onAddNewMerchantPressed={
            canSearch
              ? () =>
                  NavigationWrapper.resetToMerchantSearch({
                    customerId: activeCustomer?.id ?? '',
                    customerName: activeCustomer?.attributes.name ?? '',
                  })
              : undefined
          }
        />
      )}
    </ScreenContainer>
  )
}

import { CommonActions, useNavigation } from '@react-navigation/native'
import { type ParamsOf, Routes } from '../../../navigation/routes'
import { monitoringEvents } from '../../../services/monitoringEvents'
import { addToMonitoringQueue } from '../../../services/monitoringQueue'

const events = monitoringEvents.merchantSelectorEditScreen

/** Where the management of businesses leads. */
export const useManagementLinks = () => ({
  toCustomerService: useLink('CUSTOMER_SERVICE_SCREEN', events.go_to_customer_service),
  toAddBusiness: useLink('ADD_BUSINESS_SCREEN', events.add_customer),
  toEditBusiness: useLink('UPDATE_BUSINESS_SCREEN', events.edit_customer),
  toManageTeam: useLink('MANAGE_TEAM', events.manage_team),
  toMerchantSearch: useLink('MERCHANT_SEARCH', events.add_merchant),
  toAddCustomerNumber: useLink('ADD_MERCHANT_TO_OUTLET', events.add_customer_number),
  toAddBusinessUnit: useLink('ADD_BUSINESS_UNIT', events.add_business_unit),
  toEditUGCMerchant: useLink('EDIT_BUSINESS_UNIT', events.edit_noapi_merchant),
})

export type ManagementLinks = ReturnType<typeof useManagementLinks>

function useLink<Key extends keyof typeof Routes>(route: Key, event: string) {
  const navigation = useNavigation()
  return (params: ParamsOf<Key>) => {
    addToMonitoringQueue(event)
    navigation.dispatch(CommonActions.navigate(Routes[route], params))
  }
}

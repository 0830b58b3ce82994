import { useNavigation } from '@react-navigation/native'
import { Routes } from '../../navigation/routes'
import { useMerchantContext } from '../merchants/MerchantContext'
import { useActiveShop } from '../merchants/useActiveShop'

/** Nothing can be ordered without an address to deliver to. */
export function useEditAddress() {
  const navigation = useNavigation()
  const { customerDetails } = useMerchantContext(['customerDetails'])
  const { customerBusinessUnitUuid } = useActiveShop()
  const editAddress = () =>
    navigation.navigate(Routes.EDIT_BUSINESS_UNIT, {
      businessUnitId: customerBusinessUnitUuid,
      merchantName: customerDetails.activeMerchant?.name ?? '',
    })
  return {
    hasAddress: Boolean(customerDetails.activeBusinessUnit?.address),
    editAddress,
  }
}

import { ChangeCustomerButton, openMerchantSelector } from '../merchants/ChangeCustomerButton'
import { useMerchantContext } from '../merchants/MerchantContext'

export function HomeHeaderButton() {
  const { isLoading, customerDetails } = useMerchantContext(['isLoading', 'customerDetails'])
  if (isLoading) return <ChangeCustomerButton disabled />
  if (customerDetails.isSoleCustomer && !customerDetails.userHasMerchantsConnected) return null
  return <ChangeCustomerButton onPress={openMerchantSelector} />
}

import { useMerchantContext } from './MerchantContext'

/** The ids by which the services know the shop that the app works for; empty while there is none. */
export function useActiveShop() {
  const { customerDetails } = useMerchantContext(['customerDetails'])
  const { activeMerchantConnection, activeMerchant, activeBusinessUnit } = customerDetails
  return {
    /** The business as the merchant knows it. */
    customerUuid: activeMerchantConnection?.customerUuid ?? '',
    merchantUuid: activeMerchantConnection?.merchantUuid ?? '',
    merchantBusinessUnitUuid: activeMerchant?.merchantBusinessUnitUuid ?? '',
    customerBusinessUnitUuid: activeBusinessUnit?.customerBusinessUnitUuid ?? '',
  }
}

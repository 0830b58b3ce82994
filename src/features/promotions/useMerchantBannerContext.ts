import { useEffect } from 'react'
import type { MerchantBannerContext } from '../../data/promotionHooks'
import { logError } from '../../services/logging'
import { useMerchantContext } from '../merchants/MerchantContext'
import { useActiveShop } from '../merchants/useActiveShop'

/** For whom banners are asked. It stays while a known list of businesses is read anew, so banners stay too. */
export function useMerchantBannerContext({ shouldLogError = false } = {}): MerchantBannerContext | undefined {
  const { merchantUuid, merchantBusinessUnitUuid, customerBusinessUnitUuid } = useActiveShop()
  const { customerDetails } = useMerchantContext(['customerDetails'])
  const { activeMerchant, activeBusinessUnit, activeMerchantConnection } = customerDetails
  const customerUuid = activeMerchantConnection?.merchantConnectionId ?? ''
  const context = { merchantUuid, customerUuid, merchantBusinessUnitUuid, customerBusinessUnitUuid }
  const isComplete = Object.values(context).every(Boolean)

  const isWorthALine = customerDetails.isCustomerListKnown && shouldLogError && !isComplete
  useEffect(() => {
    if (!isWorthALine) return
    logError('[product-promotions]: Insufficient data. Cannot show banners.', {
      activeMerchant,
      activeBusinessUnit,
      activeMerchantConnection,
    })
  }, [isWorthALine, activeMerchant, activeBusinessUnit, activeMerchantConnection])
  return isComplete ? context : undefined
}

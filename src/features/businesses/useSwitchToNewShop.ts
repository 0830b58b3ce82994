import { idsOf, type Selection } from '../merchants/activeSelection'
import { useMerchantContext } from '../merchants/MerchantContext'

/** The screens may not know the shop yet. Until they do, the app stays where it is and opens no other in its place. */
export function useSwitchToNewShop() {
  const { customerDetails } = useMerchantContext(['customerDetails'])
  return (shop: Selection) => {
    const { customerId, merchantConnectionId, customerBusinessUnitId } = idsOf(shop)
    customerDetails.setActiveMerchantSelection(
      customerId,
      merchantConnectionId,
      customerBusinessUnitId,
      false,
    )
  }
}

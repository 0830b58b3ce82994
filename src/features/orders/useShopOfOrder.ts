import type { Order } from '@brenvo/api-client'
import { findShop, idsOf, isUsable } from '../merchants/activeSelection'
import { isMerchantDeactivated, isMerchantWithDeliveryDates } from '../merchants/connectionState'
import { useMerchantContext } from '../merchants/MerchantContext'

/** Where an order was placed. A link opens the orders of every shop, not only those of the active one. */
export function useShopOfOrder(order: Order | undefined) {
  const { customerDetails } = useMerchantContext(['customerDetails'])
  const { customerList, activeMerchantConnection, setActiveMerchantSelection } = customerDetails
  const shop = findShop(order?.customerBusinessUnitUuid, customerList)
  const connection = shop?.connection ?? activeMerchantConnection
  return {
    customerNumber: connection?.merchantCustomerId,
    hasDeliveryDates: isMerchantWithDeliveryDates(connection?.merchant.key),
    isDeactivated: isMerchantDeactivated(connection?.customerConnectionStatus),
    switchToShop() {
      if (!shop || !isUsable(shop)) return
      const { customerId, merchantConnectionId, customerBusinessUnitId } = idsOf(shop)
      setActiveMerchantSelection(customerId, merchantConnectionId, customerBusinessUnitId)
    },
  }
}

import { type Connection, CustomerService } from '@brenvo/api-client'
import { isActiveConnection } from '../connectionState'
import { useMerchantContext } from '../MerchantContext'

const { INVITATION_PENDING, NO_CUSTOMER } = CustomerService.CustomerStatus

const isWaiting = ({ customerStatus }: Connection) =>
  customerStatus === INVITATION_PENDING || customerStatus === NO_CUSTOMER

/**
 * Requests that a merchant hasn't answered yet. Unless a business and a merchant are named, those that keep the active
 * business from ordering at the active merchant: none if it can order there under another customer number.
 */
export function usePendingConnections({
  merchantUuid,
  customerId,
}: {
  merchantUuid?: string
  customerId?: string
} = {}): Connection[] {
  const { customerDetails } = useMerchantContext(['customerDetails'])
  const { customerList, activeCustomer, activeMerchantConnection } = customerDetails
  const isNamed = Boolean(merchantUuid && customerId)
  const business = isNamed ? customerList.find(({ id }) => id === customerId) : activeCustomer
  const merchant = isNamed ? merchantUuid : activeMerchantConnection?.merchantUuid
  const connections = (business?.attributes.merchantConnections ?? []).filter(
    connection => merchant && connection.merchantUuid === merchant,
  )
  return !isNamed && connections.some(isActiveConnection) ? [] : connections.filter(isWaiting)
}

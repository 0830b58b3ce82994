import { useMerchantContext } from '../merchants/MerchantContext'
import type { Connection } from './ownProductOperations'

/** Own products belong to the connection with a merchant, and so to all its business units. */
export function useConnection(): Connection {
  const { merchantUuid, customerDetails } = useMerchantContext(['merchantUuid', 'customerDetails'])
  return {
    merchantId: merchantUuid,
    merchantConnectionId: customerDetails.activeMerchantConnection?.merchantConnectionId ?? '',
  }
}

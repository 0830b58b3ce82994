import { useMerchantContext } from './MerchantContext'

/** The ids by which the services know the shop that the app works for; empty while there is none. */
export const useActiveShop = () =>
  useMerchantContext(['customerUuid', 'merchantUuid', 'customerBusinessUnitUuid', 'merchantBusinessUnitUuid'])

import { useIsMutating, useQuery } from '@tanstack/react-query'
import { changeHook } from './changeHook'
import { changes } from './changes'
import { creditBalanceHistoryKey, creditBalanceKey } from './keys'
import { shopService } from './restClients'

/** A business as one merchant knows it. */
type Account = { merchantUuid?: string; childCustomerUuid?: string }

/** What the merchant owes the business. */
export const useCreditBalance = ({
  merchantUuid = '',
  childCustomerUuid = '',
  enabled,
}: Account & { enabled: boolean }) =>
  useQuery({
    queryKey: creditBalanceKey(merchantUuid, childCustomerUuid),
    queryFn: () => shopService.creditBalance.businessGetCreditBalance(childCustomerUuid, merchantUuid),
    enabled,
    staleTime: 0,
    gcTime: 0,
    select: ({ data }) => data.attributes.availableCredit,
  })

export const useCreditBalanceHistory = ({ merchantUuid = '', childCustomerUuid = '' }: Account) =>
  useQuery({
    queryKey: creditBalanceHistoryKey(merchantUuid, childCustomerUuid),
    queryFn: () => shopService.creditBalance.businessGetCreditBalanceHistory(merchantUuid, childCustomerUuid),
    enabled: Boolean(merchantUuid && childCustomerUuid),
    select: ({ data }) => data,
  })

export const useCreditForCart = changeHook('setUseCredit')
/** Until the service has answered, nobody knows what a cart costs. */
export const useIsCreditSwitching = () => useIsMutating({ mutationKey: changes.setUseCredit.key }) > 0
export const useBusinessRequestPaymentCheckoutId = changeHook('requestCheckoutId')

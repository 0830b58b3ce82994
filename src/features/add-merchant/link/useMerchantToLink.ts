import { useEffect } from 'react'
import { showRefusal } from '../../../components/snackbar/errorMessages'
import { useGetMerchant } from '../../../data/customerHooks'
import { logError } from '../../../services/logging'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { useGetCurrentCustomerNumbers, useMerchantContact } from './linkOperations'

export const showLinkFailure = () =>
  showRefusal('global.somethingWentWrong', 'add-edit-api-merchant-generic-error-snackbar')

const reportAs = (what: string) => ({
  onError(error: Error) {
    logError(`Error fetching ${what} ${JSON.stringify(error)}`)
    showLinkFailure()
  },
})

/** Who the merchant is, and which numbers the business has with him already. */
export function useMerchantToLink(customerId: string, merchantId: string) {
  const { data } = useGetMerchant({ merchantUuid: merchantId })
  const contact = useMerchantContact(merchantId, reportAs('merchant details'))
  const numbers = useGetCurrentCustomerNumbers(customerId, merchantId, reportAs('current customer numbers'))
  const { didFailed } = useMerchantContext(['customerDetails']).customerDetails
  useEffect(() => {
    if (didFailed) showLinkFailure()
  }, [didFailed])

  return {
    merchant: contact.data?.merchant ?? undefined,
    takesNewCustomers: data?.merchant?.attributes.features?.requestCustomerCreationEnabled ?? false,
    connections: numbers.data?.customerV2?.merchantConnections ?? [],
    veil: {
      loading: contact.loading || numbers.loading,
      showRetry: Boolean(contact.error || numbers.error),
      retry() {
        contact.refetch()
        numbers.refetch()
      },
    },
  }
}

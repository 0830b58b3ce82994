import type { BusinessId, BusinessResource } from '@brenvo/api-client'
import { currentSession } from '../services/session'
import type { CancelableRequest } from '../services/withTimeout'
import { customerService } from './restClients'

const { customer } = customerService

/** What users can edit of a business. */
export const getBusinessDetails = ({ attributes: { name, address, contact } }: BusinessResource) => ({
  ...address,
  name,
  mobilePhone: contact?.mobilePhone,
})

type BusinessEdits = { customerUuid: BusinessId; attributes: Partial<ReturnType<typeof getBusinessDetails>> }

/**
 * Saves the fields that the user has edited. The service expects all fields, so the others are fetched first: older
 * values would undo a colleague's changes.
 */
export function patchCustomer({
  customerUuid,
  attributes: edited,
}: BusinessEdits): CancelableRequest<unknown> {
  const session = currentSession()
  const list = customer.businessGetCustomerListWithMerchantConnections()
  let request: CancelableRequest<unknown> = list
  const result = list.then(({ data }) => {
    const business = data.filter(Boolean).find(({ id }) => id === customerUuid)
    // as if the service had rejected the request, so that the app returns to Home
    if (!business || session.ended)
      throw Object.assign(new Error('The user has no access to the business any more'), { status: 403 })
    const { name, mobilePhone, zip, city, houseNumber, street } = {
      ...getBusinessDetails(business),
      ...edited,
    }
    const attributes = { name, phoneNumber: mobilePhone, zip, city, houseNumber, street }
    request = customer.businessPatchCustomer(customerUuid, { data: { type: 'customers', attributes } })
    return request
  })
  // after a timeout, no request may reach the service later than those of the next attempt
  return Object.assign(result, { cancel: (reason?: Error) => request.cancel?.(reason) })
}

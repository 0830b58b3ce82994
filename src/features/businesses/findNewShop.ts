import type { Customer, Selection } from '../merchants/activeSelection'

type Wanted = {
  customerId: string
  /** Without it any merchant will do: a new business has but one. */
  merchantUuid?: string
  /** Each merchant gives numbers of his own, so a number counts only together with him. */
  customerNumber?: string
}

/**
 * Where to go on after a business was connected to a merchant; what the list doesn't hold is missing. An active unit
 * goes before the first one, as the app never works for an inactive one and would open another merchant instead.
 */
export function findNewShop(
  customers: readonly (Customer | null)[],
  { customerId, merchantUuid, customerNumber }: Wanted,
): Selection {
  const customer = customers.find(business => business?.id === customerId) ?? undefined
  const connection = customer?.attributes.merchantConnections?.find(
    candidate =>
      (merchantUuid === undefined || candidate.merchantUuid === merchantUuid) &&
      (customerNumber === undefined || candidate.merchantCustomerId === customerNumber),
  )
  const units = connection?.customerBusinessUnits ?? []
  return { customer, connection, unit: units.find(({ active }) => active) ?? units[0] }
}

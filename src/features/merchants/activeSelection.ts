import type { Business, Connection, Resource, Unit } from '@brenvo/api-client'
import { Storage } from '../../services/storage'

export type Customer = Resource<Business>
export type SelectionIds = {
  customerId: string
  merchantConnectionId: string
  customerBusinessUnitId: string
}
export type Selection = { customer?: Customer; connection?: Connection; unit?: Unit }

/**
 * For which shop the app works: the one asked for if it can still be ordered from, else the first that can,
 * else the very first, so that a person sees what is wrong with it.
 */
export function resolveSelection(customers: Customer[], wanted: SelectionIds): Selection {
  const usable = customers.flatMap(customer =>
    (customer.attributes.merchantConnections ?? [])
      .filter(connection => connection.customerConnectionStatus === 'ACTIVE')
      .flatMap(connection =>
        (connection.customerBusinessUnits ?? [])
          .filter(unit => unit.active)
          .map(unit => ({ customer, connection, unit })),
      ),
  )
  const asked = usable.find(selection => isSameSelection(idsOf(selection), wanted))
  return asked ?? usable[0] ?? firstOf(customers)
}

function firstOf([customer]: Customer[]): Selection {
  const connection = customer?.attributes.merchantConnections?.[0]
  return { customer, connection, unit: connection?.customerBusinessUnits?.[0] }
}

/** What is missing is an empty text, as in storage. */
export const idsOf = ({ customer, connection, unit }: Selection): SelectionIds => ({
  customerId: customer?.id ?? '',
  merchantConnectionId: connection?.merchantConnectionId ?? '',
  customerBusinessUnitId: unit?.customerBusinessUnitUuid ?? '',
})

export const isSameSelection = (a: SelectionIds, b: SelectionIds) =>
  a.customerId === b.customerId &&
  a.merchantConnectionId === b.merchantConnectionId &&
  a.customerBusinessUnitId === b.customerBusinessUnitId

const { ACTIVE_BUSINESS_ID, ACTIVE_MERCHANT_CONNECTION_ID, ACTIVE_BUSINESS_UNIT_ID } = Storage.Keys

export const getIdsFromStorage = (): SelectionIds => ({
  customerId: Storage.getItem(ACTIVE_BUSINESS_ID) ?? '',
  merchantConnectionId: Storage.getItem(ACTIVE_MERCHANT_CONNECTION_ID) ?? '',
  customerBusinessUnitId: Storage.getItem(ACTIVE_BUSINESS_UNIT_ID) ?? '',
})

export function saveIdsToStorage(ids: SelectionIds) {
  Storage.setItem(ACTIVE_BUSINESS_ID, ids.customerId)
  Storage.setItem(ACTIVE_MERCHANT_CONNECTION_ID, ids.merchantConnectionId)
  Storage.setItem(ACTIVE_BUSINESS_UNIT_ID, ids.customerBusinessUnitId)
}

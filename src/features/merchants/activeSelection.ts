import type { Business, Connection, Resource, Unit } from '@brenvo/api-client'
import { isActiveConnection } from './connectionState'

export type Customer = Resource<Business>
/** A missing id is an empty text. */
export type SelectionIds = {
  customerId: string
  merchantConnectionId: string
  customerBusinessUnitId: string
}
export type Selection = { customer?: Customer; connection?: Connection; unit?: Unit }

/**
 * For which shop the app works: the one that was picked if it can still be ordered from, else the first that can,
 * else the very first, so that a person sees what is wrong with it. Who picks a unit that the list doesn't hold yet
 * stays `meanwhile` where he is.
 */
export function resolveSelection(
  customers: readonly Customer[],
  picked: SelectionIds,
  meanwhile?: Selection,
): Selection {
  const usable = shopsOf(customers).filter(isUsable)
  const found = usable.find(selection => isSameSelection(idsOf(selection), picked))
  return found ?? meanwhile ?? usable[0] ?? firstOf(customers)
}

const shopsOf = (customers: readonly Customer[]) =>
  customers.flatMap(customer =>
    (customer.attributes.merchantConnections ?? []).flatMap(connection =>
      (connection.customerBusinessUnits ?? []).map(unit => ({ customer, connection, unit })),
    ),
  )

export const findShop = (unitUuid: string | undefined, customers: readonly Customer[]) =>
  shopsOf(customers).find(({ unit }) => unit.customerBusinessUnitUuid === unitUuid)

/** One that can be ordered from, of the same business as `now` if there is one. */
export function findUsableShop(
  customers: readonly Customer[],
  now: Selection,
  fits: (shop: Required<Selection>) => boolean,
) {
  const shops = shopsOf(customers).filter(shop => isUsable(shop) && fits(shop))
  return shops.find(({ customer }) => customer.id === now.customer?.id) ?? shops[0]
}

/** Whether it can be ordered from. */
export const isUsable = ({ connection, unit }: Required<Selection>) =>
  isActiveConnection(connection) && unit.active

function firstOf([customer]: readonly Customer[]): Selection {
  const connection = customer?.attributes.merchantConnections?.[0]
  return { customer, connection, unit: connection?.customerBusinessUnits?.[0] }
}

export const idsOf = ({ customer, connection, unit }: Selection): SelectionIds => ({
  customerId: customer?.id ?? '',
  merchantConnectionId: connection?.merchantConnectionId ?? '',
  customerBusinessUnitId: unit?.customerBusinessUnitUuid ?? '',
})

export const isSameSelection = (a: SelectionIds, b: SelectionIds) =>
  a.customerId === b.customerId &&
  a.merchantConnectionId === b.merchantConnectionId &&
  a.customerBusinessUnitId === b.customerBusinessUnitId

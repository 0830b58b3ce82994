import type { Connection } from './records.ts'
import type { World } from './service.ts'

/** A connection as the app reads it: with its merchant and units. */
export function connectionView({ store }: World, { business, credit, ...connection }: Connection) {
  const merchant = store.merchants[connection.merchantUuid]
  return {
    ...connection,
    merchant: merchant && {
      name: merchant.name,
      key: merchant.key,
      merchantType: merchant.merchantType,
      merchantBusinessUnitUuid: merchant.merchantBusinessUnitUuid,
      logo: merchant.logo,
      serviceTimes: merchant.serviceTimes,
      pickupServiceTimes: merchant.pickupServiceTimes,
      pickupDates: merchant.pickupDates,
    },
    customerBusinessUnits: unitsOf(store, connection.merchantConnectionId),
  }
}

const unitsOf = (store: World['store'], id: string) =>
  Object.values(store.units)
    .filter(unit => unit.connection === id)
    .map(({ connection, ...unit }) => unit)

import { type Call, Refusal } from './service.ts'

export function signedInUser({ world, user }: Call) {
  const found = world.store.users[user]
  if (!found) throw new Refusal(401, 'Unauthorized')
  return found
}

/** The business, if the user is in its team: unknown ones are 404, others' are 403. */
export function ownBusiness({ world, user }: Call, id: string | undefined) {
  const business = world.store.businesses[id ?? '']
  if (!business) throw new Refusal(404, `Customer with uuid ${id} not found`)
  if (!business.team[user]) throw new Refusal(403, 'Forbidden')
  return business
}

export function ownConnection(call: Call, id: string | undefined) {
  const connection = call.world.store.connections[id ?? '']
  if (!connection) throw new Refusal(404, `Connection ${id} not found`)
  ownBusiness(call, connection.business)
  return connection
}

/** The connection behind {child}, the id that the merchant knows the business by. */
export function ownChild(call: Call, customerUuid: string | undefined) {
  const found = Object.values(call.world.store.connections).find(each => each.customerUuid === customerUuid)
  return ownConnection(call, found?.merchantConnectionId ?? customerUuid)
}

export function ownUnit(call: Call, id: string | undefined) {
  const unit = call.world.store.units[id ?? '']
  if (!unit) throw new Refusal(404, `Customer business unit ${id} not found`)
  ownConnection(call, unit.connection)
  return unit
}

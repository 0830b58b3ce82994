import { ownChild, ownUnit } from '../access.ts'
import { type Call, Refusal } from '../service.ts'

/** The order that the path names, if it is one of the user's businesses'. */
export function ownOrder(call: Call) {
  const order = call.world.store.orders[call.params.id ?? '']
  if (!order) throw new Refusal(404, `Order ${call.params.id} not found`)
  ownUnit(call, order.unit)
  return order
}

export function ownList(call: Call) {
  const list = call.world.store.lists[call.params.list ?? '']
  if (!list) throw new Refusal(404, `Shopping list ${call.params.list} not found`)
  ownUnit(call, list.unit)
  return list
}

/** The connection of a business and a merchant who must both be named right. */
export function ownCustomer(
  call: Call,
  merchant: { merchantUuid: string } | { merchantBusinessUnitUuid: string },
) {
  const connection = ownChild(call, call.params.child)
  const known = {
    merchantUuid: connection.merchantUuid,
    ...call.world.store.merchants[connection.merchantUuid],
  }
  const fits = Object.entries(merchant).every(([name, value]) => known[name as keyof typeof known] === value)
  if (!fits) throw new Refusal(404, 'Customer not found at this merchant')
  return connection
}

import { ownUnit } from '../access.ts'
import { unitOfCart } from '../cart.ts'
import { creditHistoryOf, type OrderInput, placeOrder } from '../orders.ts'
import { money } from '../prices.ts'
import { dayOf, pageOf, sortOf } from '../query.ts'
import type { Order } from '../records.ts'
import { answer, attributes, type Call, Refusal, type Route, record, route } from '../service.ts'
import { ownCustomer, ownOrder } from './access.ts'

const orderRecord = (id: string, { unit, rows, ...order }: Order) => record('order', id, order)

/** The connection in the path, if its customer has a credit balance. */
function ownCredit(call: Call) {
  const connection = ownCustomer(call, { merchantUuid: call.params.merchant ?? '' })
  if (!connection.shopSettings.creditBalanceEnabled) throw new Refusal(404, 'Credit balance not found')
  return connection
}

const creditPath = '/shop/merchants/:merchant/customer/:child/credit-balance'

export const orderRoutes: Route[] = [
  route('POST', '/shop/v2/orders', call => {
    const input = attributes<OrderInput>(call)
    const unit = unitOfCart(call.world, input.cartUuid)
    if (!unit || !call.world.store.units[unit]) throw new Refusal(404, 'cart not found')
    ownUnit(call, unit)
    const deliveryDate = dayOf(input.deliveryDate)
    const id = placeOrder(call.world, unit, call.user, { ...input, deliveryDate })
    const order = call.world.store.orders[id]
    return answer(order && orderRecord(id, order))
  }),
  route('GET', '/shop/customer-business-units/:unit/orders', call => {
    const { unit } = call.params
    ownUnit(call, unit)
    const newestFirst = Object.entries(call.world.store.orders)
      .filter(([, order]) => order.unit === unit)
      .sort(([, a], [, b]) => Date.parse(b.createdAt) - Date.parse(a.createdAt))
    const isOldestFirst = sortOf(call.query, ['createdAt']) !== undefined
    const orders = isOldestFirst ? newestFirst.toReversed() : newestFirst
    const { items, meta } = pageOf(call.query, orders, 10)
    return answer(
      items.map(([id, order]) => orderRecord(id, order)),
      { meta },
    )
  }),
  route('GET', '/shop/orders/:id', call => {
    const { id = '' } = call.params
    const order = ownOrder(call)
    const included = order.rows.map(({ salesUnit, ...item }) =>
      record('order-item', `${id}-${item.directSku}`, item),
    )
    return answer(orderRecord(id, order), { included })
  }),
  route('GET', creditPath, call => {
    const { merchantConnectionId, credit } = ownCredit(call)
    const balance = { availableCredit: money(credit) }
    return answer(record('credit-balance', merchantConnectionId, balance))
  }),
  route('GET', `${creditPath}-history`, call => {
    const entries = creditHistoryOf(call.world, ownCredit(call).merchantConnectionId)
    const data = entries.map((entry, at) =>
      record('credit-balance-history-item', `credit-${entries.length - at}`, entry),
    )
    return answer(data)
  }),
]

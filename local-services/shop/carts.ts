import { ownUnit } from '../access.ts'
import { cartOf, cartRows, cartTotals, connectionOf, setAmount, sortRows } from '../cart.ts'
import { productView } from '../catalogue.ts'
import { checkoutsOf, orderAgain } from '../orders.ts'
import { summarise } from '../prices.ts'
import { dayOf, sortOf } from '../query.ts'
import { answer, attributes, type Call, Refusal, type Route, record, route } from '../service.ts'
import { ownOrder } from './access.ts'

/** The unit in the path; it has its cart at one merchant only. */
function unitOf(call: Call) {
  const { unit = '', mbu } = call.params
  ownUnit(call, unit)
  const { merchantUuid } = connectionOf(call.world, unit)
  if (call.world.store.merchants[merchantUuid]?.merchantBusinessUnitUuid !== mbu)
    throw new Refusal(404, 'cart not found')
  return unit
}

function cartDocument({ world, query }: Call, unit: string) {
  const { id } = cartOf(world, unit)
  const { merchantUuid } = connectionOf(world, unit)
  const rows = cartRows(world, unit, dayOf(query.deliveryDate))
  const sorted = sortRows(rows, sortOf(query, ['-created', 'created', 'name', '-name']))
  const cart = {
    customerBusinessUnitUuid: unit,
    merchantBusinessUnitUuid: world.store.merchants[merchantUuid]?.merchantBusinessUnitUuid,
    ...cartTotals(world, unit, rows),
  }
  const included = sorted.map(({ directSku, amount, salesUnit, product, net, counts }) => {
    const { price, vat } = product
    const priceSummary = price && counts ? summarise([{ net, vat }], { isDelivered: false }) : undefined
    const item = { directSku, amount, salesUnit, price, priceSummary, product: productView(product) }
    return record('cart-item', `${id}-${directSku}`, item)
  })
  return answer(record('cart', id, cart), { included })
}

const path = '/shop/carts/customer-business-unit/:unit/merchant-business-unit/:mbu'

export const cartRoutes: Route[] = [
  route('GET', `${path}/products`, call => cartDocument(call, unitOf(call))),
  route('POST', `${path}/items/directSku/:sku`, call => {
    const unit = unitOf(call)
    const { amount, salesUnit } = attributes<{ amount: number; salesUnit?: string }>(call)
    setAmount(call.world, unit, { directSku: call.params.sku ?? '', amount, salesUnit })
    return cartDocument(call, unit)
  }),
  route('PATCH', `${path}/use-credit`, call => {
    const unit = unitOf(call)
    const { useCredit } = attributes<{ useCredit: boolean }>(call)
    if (typeof useCredit !== 'boolean') throw new Refusal(422, 'useCredit must be true or false')
    cartOf(call.world, unit).useCredit = useCredit
    return cartDocument(call, unit)
  }),
  route('POST', `${path}/checkoutId`, call => {
    const unit = unitOf(call)
    if (!cartOf(call.world, unit).rows.length) throw new Refusal(404, 'cart not found')
    const checkoutId = crypto.randomUUID()
    checkoutsOf(call.world).set(checkoutId, { unit, paid: false })
    return answer(record('checkout', checkoutId, { checkoutId }))
  }),
  route('POST', '/shop/carts/upsert-from-order/:id', call => {
    const order = ownOrder(call)
    orderAgain(call.world, order)
    return cartDocument(call, order.unit)
  }),
]

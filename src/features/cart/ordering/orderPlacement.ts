import { onlineManager } from '@tanstack/react-query'
import { readCartNow } from '../../../data/cart/cartUpdates'
import { defaultRetry, defaultRetryDelay } from '../../../data/queryClient'
import { shopService } from '../../../data/restClients'
import { holdUpdates } from '../../../services/updates'
import { createOrderPlacement } from './createOrderPlacement'

type Rows = { attributes: { directSku: string; amount: number } }[]
const itemsOf = (rows: Rows | null | undefined) =>
  (rows ?? []).map(({ attributes: { directSku, amount } }) => ({ directSku, amount }))

/** All orders go this way. */
export const orderPlacement = createOrderPlacement({
  isOnline: () => onlineManager.isOnline(),
  onLineChange: listener => onlineManager.subscribe(listener),
  send: attributes => shopService.order.businessConvertCartToOrderV2({ data: { type: 'cart', attributes } }),
  retry: defaultRetry,
  retryDelay: defaultRetryDelay,
  async readCart(cart) {
    const { data, included } = await readCartNow(cart)
    return { id: data.id, items: itemsOf(included) }
  },
  async readNewestOrder({ customerBusinessUnitUuid }) {
    const page = { limit: 1, offset: 0 }
    const { data } = await shopService.order.businessGetCustomerBusinessUnitOrders(
      customerBusinessUnitUuid,
      page,
      ['-createdAt'],
    )
    const [newest] = data
    if (!newest) return undefined
    const { included } = await shopService.order.businessGetOrderById(newest.id)
    return { id: newest.id, items: itemsOf(included), createdAt: Date.parse(newest.attributes.createdAt) }
  },
  holdUpdates,
})

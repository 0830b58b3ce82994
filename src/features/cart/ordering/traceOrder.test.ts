import { addToMonitoringQueue } from '@/services/monitoringQueue'
import { traceOrder } from './traceOrder'

jest.mock('../../../services/monitoringQueue', () => ({ addToMonitoringQueue: jest.fn() }))

test('of a whole order, only the ids are reported', () => {
  const order = { cartUuid: 'cart-1', checkoutId: 'chk', comment: 'Call Anna: 0151 234', items: [] }
  traceOrder('failed', order.cartUuid, { ...order, status: 422, reason: 'paymentUnverified' })
  const payload = {
    step: 'failed',
    cartId: 'cart-1',
    checkoutId: 'chk',
    status: 422,
    reason: 'paymentUnverified',
  }
  expect(addToMonitoringQueue).toHaveBeenCalledWith('order_step', payload)
})

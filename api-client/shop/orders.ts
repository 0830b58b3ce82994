import { createEndpointClassFactory } from '../core/endpoints'
import type { ShopCalls } from './calls'

const createEndpointClass = createEndpointClassFactory<ShopCalls>()

export const OrderShopService = createEndpointClass({
  backofficeGetCustomerOrders: [
    'GET /backoffice/customers/{customerBusinessUnitUuid}/orders',
    ['customerBusinessUnitUuid', 'page', 'sort'],
    { 400: 'Bad request', 401: 'Not authorized', 404: 'Not Found' },
  ],
  businessGetCustomerBusinessUnitOrders: [
    'GET /customer-business-units/{customerBusinessUnitUuid}/orders',
    ['customerBusinessUnitUuid', 'page', 'sort'],
    { 400: 'Bad request', 401: 'Not authorized', 403: 'Access denied' },
  ],
  businessGetCustomerOrders: [
    'GET /customers/{customerUuid}/orders',
    ['customerUuid', 'page'],
    { 400: 'Bad request', 401: 'Not authorized', 403: 'Access denied' },
  ],
  businessGetParentCustomerOrders: [
    'GET /parent-customers/{parentCustomerUuid}/orders',
    ['parentCustomerUuid', 'page', 'sort'],
    { 400: 'Bad request', 401: 'Not authorized', 403: 'Access denied' },
  ],
  backofficePostGetMerchantOrders: [
    'POST /backoffice/merchants/{merchantUuid}/orders',
    ['merchantUuid', 'body'],
    { 400: 'Bad request', 401: 'Not authorized', 404: 'Not Found' },
  ],
  businessPostGetMerchantOrders: [
    'POST /merchant-center/merchants/{merchantUuid}/orders',
    ['merchantUuid', 'body'],
    { 400: 'Bad request', 401: 'Not authorized', 404: 'Not Found' },
  ],
  backofficeGetOrderByUuidOrKey: [
    'GET /backoffice/orders/{orderUuidOrKey}',
    ['orderUuidOrKey'],
    { 400: 'Bad request', 401: 'Not authorized', 404: 'Order not found' },
  ],
  backofficeGetOrders: [
    'GET /backoffice/orders',
    ['page', 'sort', 'filter'],
    { 400: 'Bad request', 401: 'Not authorized' },
  ],
  backofficePostGetOrders: [
    'POST /backoffice/orders',
    ['body'],
    { 400: 'Bad request', 401: 'Not authorized', 404: 'Not Found' },
  ],
  backofficeUpdateOrderStatus: [
    'POST /backoffice/orders/{orderUuidOrKey}/status/{newStatus}',
    ['orderUuidOrKey', 'newStatus'],
    { 400: 'Bad Request', 401: 'Not authorized', 404: 'Order not found', 409: 'Cannot change order status' },
  ],
  businessGetOrderById: [
    'GET /orders/{orderUuidOrKey}',
    ['orderUuidOrKey'],
    { 403: 'Access Denied', 404: 'Order not found', 500: 'Error getting order' },
  ],
  businessConvertCartToOrderV2: [
    'POST /v2/orders',
    ['body'],
    {
      400: 'Mirel errors',
      403: 'Access Denied',
      404: 'cart not found',
      409: 'cart mismatch or invalid cart items',
      422: 'cart without any active products',
      500: 'Error converting cart to order',
    },
  ],
  businessUpdateOrderStatus: [
    'POST /orders/{orderUuidOrKey}/status/{newStatus}',
    ['orderUuidOrKey', 'newStatus'],
    {
      403: 'Access Denied',
      404: 'Order not found',
      409: 'Cannot change order status',
      500: 'Error updating order status',
    },
  ],
  merchantAllNewOrders: [
    'GET /internal/merchant-all-new-orders/{merchantUuid}',
    ['merchantUuid'],
    { 400: 'Bad Request', 500: 'Internal Server Error' },
  ],
  merchantAllNewOrders1: [
    'GET /internal/merchant-new-orders-detailed/{merchantUuid}',
    ['merchantUuid', 'page'],
    { 400: 'Bad Request', 404: 'Merchant not found' },
  ],
  internalMerchantOrderDetails: [
    'GET /internal/merchants/{merchantUuid}/orders/{orderNumber}',
    ['merchantUuid', 'orderNumber'],
    { 400: 'Bad Request', 404: 'Order not found', 500: 'Internal Server Error' },
  ],
  internalMerchantOrderDetails1: [
    'GET /internal/merchants/{merchantUuid}/orders-with-prices/{orderNumber}',
    ['merchantUuid', 'orderNumber'],
    { 400: 'Bad Request', 404: 'Order not found', 500: 'Internal Server Error' },
  ],
  internalUpdateOrderStatus: [
    'PATCH /internal/orders/{orderUuidOrKey}/status',
    ['orderUuidOrKey', 'body'],
    { 403: 'Access Denied', 404: 'Order not found', 409: 'Cannot change order status' },
  ],
  merchantCenterGetOrderByUuidOrKey: [
    'GET /merchant-center/orders/{orderUuidOrKey}',
    ['orderUuidOrKey'],
    { 403: 'Access Denied', 404: 'Order not found' },
  ],
  merchantCenterGetOrderStatusTransitions: [
    'GET /merchant-center/orders/{orderUuidOrKey}/status-transitions',
    ['orderUuidOrKey'],
    { 403: 'Access Denied', 404: 'Order not found' },
  ],
  merchantCenterUpdateOrderStatus: [
    'PATCH /merchant-center/orders/{orderUuidOrKey}/status',
    ['orderUuidOrKey', 'body'],
    { 403: 'Access Denied', 404: 'Order not found', 409: 'Cannot change order status' },
  ],
})

export const MerchantShopService = createEndpointClass({
  merchantAllNewOrders: OrderShopService.operations.merchantAllNewOrders,
  merchantAllNewOrders1: OrderShopService.operations.merchantAllNewOrders1,
  internalMerchantOrderDetails: OrderShopService.operations.internalMerchantOrderDetails,
  internalMerchantOrderDetails1: OrderShopService.operations.internalMerchantOrderDetails1,
})

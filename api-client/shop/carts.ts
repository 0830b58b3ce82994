import { createEndpointClassFactory } from '../core/endpoints'
import type { ShopCalls } from './calls'

const createEndpointClass = createEndpointClassFactory<ShopCalls>()

export const CartShopService = createEndpointClass({
  businessConvertShoppingListToCart: [
    'POST /carts',
    ['body'],
    { 403: 'Access Denied', 404: 'Shopping list not found', 500: 'Error converting list to cart' },
  ],
  businessDeleteCartItem: [
    'DELETE /carts/customer-business-unit/{customerBusinessUnitUuid}/merchant-business-unit/{merchantBusinessUnitUuid}/items/{itemUuid}',
    ['customerBusinessUnitUuid', 'merchantBusinessUnitUuid', 'itemUuid', 'deliveryDate'],
    { 400: 'Bad Request', 401: 'Not Authorized', 404: 'Not found', 422: 'Validation error' },
  ],
  businessUpdateCartItem: [
    'PATCH /carts/customer-business-unit/{customerBusinessUnitUuid}/merchant-business-unit/{merchantBusinessUnitUuid}/items/{itemUuid}',
    ['customerBusinessUnitUuid', 'merchantBusinessUnitUuid', 'itemUuid', 'body', 'deliveryDate'],
    { 400: 'Bad Request', 401: 'Not Authorized', 404: 'Not found', 422: 'Validation error' },
  ],
  businessGetCartByBusinessUnits: [
    'GET /carts/customer-business-unit/{customerBusinessUnitUuid}/merchant-business-unit/{merchantBusinessUnitUuid}',
    ['customerBusinessUnitUuid', 'merchantBusinessUnitUuid', 'deliveryDate', 'sort'],
    { 403: 'Access Denied', 404: 'Cart not found', 500: 'Error getting cart' },
  ],
  businessGetCartByBusinessUnitsWithProducts: [
    'GET /carts/customer-business-unit/{customerBusinessUnitUuid}/merchant-business-unit/{merchantBusinessUnitUuid}/products',
    ['customerBusinessUnitUuid', 'merchantBusinessUnitUuid', 'deliveryDate', 'sort'],
    { 403: 'Access Denied', 404: 'Cart not found', 500: 'Error getting cart' },
  ],
  businessGetParentCustomerCarts: [
    'GET /parent-customers/{parentCustomerUuid}/carts',
    ['parentCustomerUuid'],
    { 400: 'Bad request', 401: 'Not authorized', 403: 'Access denied', 404: 'Not Found', 409: 'Conflict' },
  ],
  businessManageCartItem: [
    'POST /carts/customer-business-unit/{customerBusinessUnitUuid}/merchant-business-unit/{merchantBusinessUnitUuid}/items/directSku/{directSku}',
    ['customerBusinessUnitUuid', 'merchantBusinessUnitUuid', 'directSku', 'body', 'deliveryDate'],
    { 400: 'Bad Request', 401: 'Not Authorized', 404: 'Not found', 409: 'Conflict', 422: 'Validation error' },
  ],
  businessAddCartItem: [
    'POST /carts/customer-business-unit/{customerBusinessUnitUuid}/merchant-business-unit/{merchantBusinessUnitUuid}/items',
    ['customerBusinessUnitUuid', 'merchantBusinessUnitUuid', 'body', 'deliveryDate'],
    { 400: 'Bad Request', 401: 'Not Authorized', 404: 'Not found', 409: 'Conflict', 422: 'Validation error' },
  ],
  businessAddCartItems: [
    'POST /carts/customer-business-unit/{customerBusinessUnitUuid}/merchant-business-unit/{merchantBusinessUnitUuid}/multiple-items',
    ['customerBusinessUnitUuid', 'merchantBusinessUnitUuid', 'body', 'deliveryDate'],
    { 400: 'Bad Request', 401: 'Not Authorized', 404: 'Not found', 409: 'Conflict', 422: 'Validation error' },
  ],
  businessSetUseCreditForCart: [
    'PATCH /carts/customer-business-unit/{customerBusinessUnitUuid}/merchant-business-unit/{merchantBusinessUnitUuid}/use-credit',
    ['customerBusinessUnitUuid', 'merchantBusinessUnitUuid', 'body'],
    { 401: 'Not Authorized', 404: 'Cart not found', 422: 'Validation error' },
  ],
  businessUpsertCartFromOrder: [
    'POST /carts/upsert-from-order/{orderUuid}',
    ['orderUuid'],
    { 403: 'Access Denied', 404: 'Order not found', 500: 'Error converting order to cart' },
  ],
})

export const CartItemShopService = createEndpointClass({
  businessDeleteCartItem: CartShopService.operations.businessDeleteCartItem,
  businessUpdateCartItem: CartShopService.operations.businessUpdateCartItem,
  businessManageCartItem: CartShopService.operations.businessManageCartItem,
  businessAddCartItem: CartShopService.operations.businessAddCartItem,
})

export const CartItemsShopService = createEndpointClass({
  businessAddCartItems: CartShopService.operations.businessAddCartItems,
})

export const PaymentShopService = createEndpointClass({
  businessRequestPaymentCheckoutId: [
    'POST /carts/customer-business-unit/{customerBusinessUnitUuid}/merchant-business-unit/{merchantBusinessUnitUuid}/checkoutId',
    ['customerBusinessUnitUuid', 'merchantBusinessUnitUuid', 'body'],
    { 403: 'Access Denied', 404: 'Cart not found', 500: 'Error getting the checkout id' },
  ],
})

export const CreditBalanceShopService = createEndpointClass({
  backofficeGetCreditBalance: [
    'GET /backoffice/merchants/{merchantUuid}/customer/{childCustomerUuid}/credit-balance',
    ['childCustomerUuid', 'merchantUuid'],
    { 400: 'Bad Request', 401: 'Not authorized', 403: 'Access Denied', 404: 'Credit balance not found' },
  ],
  backofficeGetCreditBalanceHistory: [
    'GET /backoffice/merchants/{merchantUuid}/customer/{childCustomerUuid}/credit-balance-history',
    ['merchantUuid', 'childCustomerUuid', 'page', 'filter', 'sort'],
    { 400: 'Bad Request', 401: 'Not authorized', 403: 'Access Denied', 404: 'Credit balance not found' },
  ],
  businessGetCreditBalance: [
    'GET /merchants/{merchantUuid}/customer/{childCustomerUuid}/credit-balance',
    ['childCustomerUuid', 'merchantUuid'],
    { 400: 'Bad Request', 401: 'Not authorized', 403: 'Access Denied', 404: 'Credit balance not found' },
  ],
  businessGetCreditBalanceHistory: [
    'GET /merchants/{merchantUuid}/customer/{childCustomerUuid}/credit-balance-history',
    ['merchantUuid', 'childCustomerUuid', 'page', 'filter', 'sort'],
    { 400: 'Bad Request', 401: 'Not authorized', 403: 'Access Denied', 404: 'Credit balance not found' },
  ],
  internalValidateRefundCreditBalance: [
    'POST /internal/credit-balance/refund/validate',
    ['body'],
    { 400: 'Bad Request', 401: 'Not authorized', 403: 'Access Denied', 422: 'Validation error' },
  ],
  internalValidateUpdateCreditBalance: [
    'POST /internal/credit-balance/update/validate',
    ['body'],
    { 400: 'Bad Request', 401: 'Not authorized', 403: 'Access Denied', 422: 'Validation error' },
  ],
  merchantCenterDeleteCreditBalance: [
    'DELETE /merchant-center/merchants/{merchantUuid}/customer/{childCustomerUuid}/credit-balance',
    ['merchantUuid', 'childCustomerUuid', 'comment', 'externalReference'],
    { 400: 'Bad Request', 401: 'Not authorized', 403: 'Access Denied', 422: 'Validation error' },
  ],
  merchantCenterGetCreditBalance: [
    'GET /merchant-center/merchants/{merchantUuid}/customer/{childCustomerUuid}/credit-balance',
    ['childCustomerUuid', 'merchantUuid'],
    { 400: 'Bad Request', 401: 'Not authorized', 403: 'Access Denied', 404: 'Credit balance not found' },
  ],
  merchantCenterUpdateCreditBalance: [
    'PATCH /merchant-center/merchants/{merchantUuid}/customer/{childCustomerUuid}/credit-balance',
    ['merchantUuid', 'childCustomerUuid', 'body'],
    {
      400: 'Bad Request',
      401: 'Not authorized',
      403: 'Access Denied',
      404: 'Credit balance not found',
      422: 'Validation error',
    },
  ],
  merchantCenterSetCreditBalance: [
    'POST /merchant-center/merchants/{merchantUuid}/customer/{childCustomerUuid}/credit-balance',
    ['merchantUuid', 'childCustomerUuid', 'body'],
    { 400: 'Bad Request', 401: 'Not authorized', 403: 'Access Denied', 422: 'Validation error' },
  ],
  merchantCenterGetCreditBalanceHistory: [
    'GET /merchant-center/merchants/{merchantUuid}/customer/{childCustomerUuid}/credit-balance-history',
    ['merchantUuid', 'childCustomerUuid', 'page', 'filter', 'sort'],
    { 400: 'Bad Request', 401: 'Not authorized', 403: 'Access Denied', 404: 'Credit balance not found' },
  ],
  merchantCenterRefundCreditBalance: [
    'PATCH /merchant-center/merchants/{merchantUuid}/customer/{childCustomerUuid}/credit-balance/refund',
    ['merchantUuid', 'childCustomerUuid', 'body'],
    {
      400: 'Bad Request',
      401: 'Not authorized',
      403: 'Access Denied',
      404: 'Credit balance not found',
      422: 'Validation error',
    },
  ],
})

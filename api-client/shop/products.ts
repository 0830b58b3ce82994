import { createEndpointClassFactory } from '../core/endpoints'
import type { ShopCalls } from './calls'

const createEndpointClass = createEndpointClassFactory<ShopCalls>()

export const ProductShopService = createEndpointClass({
  getProduct: [
    'GET /products/{directSku}',
    ['directSku'],
    { 403: 'Access Denied', 404: 'Product not found' },
  ],
  businessSearchProducts: [
    'GET /customers/{customerUuid}/merchantBusinessUnit/{merchantBusinessUnitUuid}/products',
    ['customerUuid', 'merchantBusinessUnitUuid', 'filter', 'sort', 'page', 'deliveryDate'],
    { 403: 'Access Denied', 404: 'Merchant not found', 422: 'Validation error' },
  ],
  internalDeleteProduct: [
    'DELETE /internal/products/{directSku}',
    ['directSku'],
    { 404: 'Entity not found', 500: 'Error deleting Product' },
  ],
  internalFetchByMerchantSkus: [
    'POST /internal/products/merchant-skus',
    ['body'],
    { 422: 'Validation error' },
  ],
  internalGetProductsByDirectSkus: [
    'POST /internal/products',
    ['body', 'filter', 'sort', 'deliveryDate'],
    { 422: 'Validation error' },
  ],
  internalPostProductsSync: [
    'POST /internal/products/sync',
    ['body'],
    { 422: 'Validation error', 500: 'Error creating Product' },
  ],
  internalResolveMerchantSku: [
    'POST /internal/products/merchant-sku',
    ['body'],
    { 404: 'Not found', 422: 'Validation error' },
  ],
  merchantCenterProduct: [
    'GET /merchant-center/merchants/{merchantUuid}/products/{directSku}',
    ['merchantUuid', 'directSku'],
    { 403: 'Access Denied', 404: 'Product not found' },
  ],
  merchantCenterSearchProducts: [
    'GET /merchant-center/merchants/{merchantUuid}/products',
    ['merchantUuid', 'page', 'filter', 'sort'],
    { 403: 'Access Denied', 422: 'Validation error' },
  ],
  merchantCenterPatchProduct: [
    'PATCH /merchant-center/products/{directSku}',
    ['directSku', 'body'],
    {
      400: 'Bad Request',
      403: 'Access Denied',
      404: 'Product not found',
      422: 'Multiple messages possible regarding data validation',
    },
  ],
})

export const ProductRestrictionShopService = createEndpointClass({
  backofficeDeleteProductRestriction: [
    'DELETE /backoffice/product-restrictions/{uuid}',
    ['uuid'],
    { 400: 'Invalid uuid', 401: 'Not authorized', 403: 'Access Denied', 404: 'Entity not found' },
  ],
  backofficeGetCustomerBusinessUnitProductRestriction: [
    'GET /backoffice/customer-business-units/{customerBusinessUnitUuid}/product-restrictions',
    ['customerBusinessUnitUuid'],
    { 403: 'Not authorized', 404: 'Not Found' },
  ],
  backofficeGetProductRestrictions: [
    'GET /backoffice/product-restrictions',
    [],
    { 401: 'Not authorized', 409: 'Conflict', 500: 'Error list product restriction' },
  ],
  internalDeleteProductRestrictions: [
    'DELETE /internal/product-restrictions/{uuid}',
    ['uuid'],
    { 404: 'Entity not found', 500: 'Error deleting product restrictions' },
  ],
  internalPatchProductRestrictions: [
    'PATCH /internal/product-restrictions/{uuid}',
    ['uuid', 'body'],
    { 404: 'Entity not found', 422: 'Validation error', 500: 'Error creating product restriction' },
  ],
  internalPostProductRestrictions: [
    'POST /internal/product-restrictions',
    ['body'],
    { 409: 'Conflict', 422: 'Validation error', 500: 'Error creating product restriction' },
  ],
})

export const CategoryShopService = createEndpointClass({
  businessGetCategoryTree: [
    'GET /categories',
    [],
    { 401: 'Not authorized', 500: 'Error getting Category Tree' },
  ],
})

export const SystemShopService = createEndpointClass({
  health: ['GET /health', []],
  ping: ['GET /ping', [], { 503: 'Service Unavailable' }],
})

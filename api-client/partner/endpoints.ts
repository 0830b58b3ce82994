import { createEndpointClassFactory } from '../core/endpoints'

const createEndpointClass = createEndpointClassFactory<unknown>()

export const ArticleMerchantMirelService = createEndpointClass({
  updateArticle: ['PUT /articles/{id}', ['id', 'json'], { 400: 'Bad Request', 404: 'Not Found' }],
})

export const CategoryMerchantMirelService = createEndpointClass({
  getCategories: ['GET /internal/categories', []],
})

export const CustomerMerchantMirelService = createEndpointClass({
  connectCustomer: ['POST /internal/customer/connect', [], { 400: 'Bad Request' }],
  deliveryDates: ['GET /internal/customer/{unitId}/delivery-dates', ['unitId'], { 404: 'Not Found' }],
  articlePrices: [
    'POST /internal/customer/{unitId}/prices/{deliveryDate}',
    ['unitId', 'deliveryDate', 'json'],
    { 400: 'Bad Request', 404: 'Not Found' },
  ],
  createOrder: [
    'POST /internal/customer/{unitId}/orders',
    ['unitId', 'json'],
    { 400: 'Bad Request', 404: 'Not Found' },
  ],
})

export const SystemMerchantMirelService = createEndpointClass({
  health: ['GET /health', []],
  ping: ['GET /ping', [], { 503: 'Service Unavailable' }],
})

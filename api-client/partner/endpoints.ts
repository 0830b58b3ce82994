import { endpointsOf } from '../core/endpoints'

const endpoints = endpointsOf<unknown>()

export const ArticleMerchantMirelService = endpoints({
  updateArticle: ['PUT /articles/{id}', ['id', 'json'], { 400: 'Bad Request', 404: 'Not Found' }],
})

export const CategoryMerchantMirelService = endpoints({
  getCategories: ['GET /internal/categories', []],
})

export const CustomerMerchantMirelService = endpoints({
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

export const SystemMerchantMirelService = endpoints({
  health: ['GET /health', []],
  ping: ['GET /ping', [], { 503: 'Service Unavailable' }],
})

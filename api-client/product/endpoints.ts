import { createEndpointClassFactory } from '../core/endpoints'
import type { ProductCalls } from './calls'

const createEndpointClass = createEndpointClassFactory<ProductCalls>()

export const ProductProductService = createEndpointClass({
  backofficeGetProductCsv: [
    'GET /backoffice/customers/{customerUuid}/merchants/{merchantUuid}/products/download',
    ['customerUuid', 'merchantUuid'],
    { 400: 'Bad request', 401: 'Not Authorized', 403: 'Forbidden' },
  ],
  backofficeUploadProductsCsv: [
    'POST /backoffice/customers/{customerUuid}/merchants/{merchantUuid}/products/upload',
    ['merchantUuid', 'customerUuid', 'formData'],
    {
      401: 'Not Authorized',
      403: 'Forbidden',
      409: 'Conflict',
      422: 'Validation error',
      500: 'Error uploading products',
    },
  ],
  backofficeGetProduct: [
    'GET /backoffice/products/{productUuid}',
    ['productUuid'],
    { 400: 'Bad request', 401: 'Not Authorized', 403: 'Forbidden', 404: 'Not Found' },
  ],
  backofficeUpdateProduct: [
    'PATCH /backoffice/products/{productUuid}',
    ['productUuid', 'body'],
    { 400: 'Bad request', 403: 'Forbidden', 404: 'Not Found', 422: 'Validation error' },
  ],
  backofficeGetProductHistory: [
    'GET /backoffice/products/{productUuid}/history',
    ['productUuid'],
    { 400: 'Bad request', 401: 'Not Authorized', 403: 'Forbidden', 404: 'Not Found' },
  ],
  backofficeGetProductsList: [
    'GET /backoffice/products',
    ['filter', 'page', 'sort'],
    { 403: 'Forbidden' },
    ['page', 'filter', 'sort'],
  ],
  backofficeGetProductsListCsv: [
    'GET /backoffice/products/csv',
    ['filter'],
    { 400: 'Bad request', 403: 'Forbidden' },
  ],
  backofficeGetProductsListXlsx: [
    'GET /backoffice/products/xlsx',
    ['filter', 'Accept'],
    { 400: 'Bad request', 403: 'Forbidden' },
  ],
  backofficeGetProductsStatusList: ['GET /backoffice/products/status', [], { 403: 'Forbidden' }],
  backofficePostDirectRelease: [
    'POST /backoffice/direct-release',
    ['formData'],
    { 401: 'Not Authorized', 403: 'Forbidden', 422: 'Validation error', 500: 'Error setting direct release' },
  ],
  backofficePostProductDirectRelease: [
    'POST /backoffice/products/{productUuid}/direct-release',
    ['productUuid', 'body'],
    {
      400: 'Bad request',
      403: 'Forbidden',
      404: 'Not Found',
      409: 'Error setting direct release',
      422: 'Validation error',
    },
  ],
  businessDeleteProduct: [
    'DELETE /products/{productUuid}',
    ['productUuid'],
    { 403: 'Forbidden', 404: 'Not Found' },
  ],
  businessUpdateProduct: [
    'PATCH /products/{productUuid}',
    ['productUuid', 'body'],
    { 403: 'Forbidden', 404: 'Not Found', 422: 'Validation error' },
  ],
  businessGetProduct: [
    'GET /merchants/{merchantUuid}/products/{merchantSku}',
    ['merchantUuid', 'merchantSku'],
    { 400: 'Bad request', 401: 'Not Authorized', 403: 'Forbidden', 404: 'Not Found' },
  ],
  businessPostProduct: [
    'POST /products',
    ['body'],
    { 401: 'Not Authorized', 403: 'Forbidden', 409: 'Conflict', 422: 'Validation error' },
  ],
  internalDeleteProduct: ['DELETE /internal/products/{productUuid}', ['productUuid'], { 404: 'Not Found' }],
  internalGetProductListByExternalIdentifier: [
    'GET /internal/products/by-external-identifier/{externalIdentifier}',
    ['externalIdentifier'],
  ],
})

export const AuditLogProductService = createEndpointClass({
  backofficeGetProductHistory: ProductProductService.operations.backofficeGetProductHistory,
})

export const CategoryProductService = createEndpointClass({
  backofficeGetCategory: [
    'GET /backoffice/category/{categoryUuid}',
    ['categoryUuid'],
    { 400: 'Bad request', 401: 'Not Authorized', 403: 'Forbidden', 404: 'Not Found' },
  ],
  backofficeGetCategoryBySourceAndCode: [
    'GET /backoffice/category/{categorySource}/{categoryCode}',
    ['categorySource', 'categoryCode'],
    { 400: 'Bad request', 401: 'Not Authorized', 403: 'Forbidden', 404: 'Not Found' },
  ],
  backofficeGetCategoriesList: ['GET /backoffice/categories', ['page', 'filter'], { 403: 'Forbidden' }],
  businessGetCategoriesList: ['GET /categories', ['page', 'filter'], { 403: 'Forbidden' }],
})

export const DirectReleaseProductService = createEndpointClass({
  backofficePostDirectRelease: ProductProductService.operations.backofficePostDirectRelease,
})

export const MetadataProductService = createEndpointClass({
  backofficeGetMetadataBaseUnitContUomList: [
    'GET /backoffice/metadata/baseUnitContUom',
    ['page', 'search'],
    { 403: 'Forbidden' },
  ],
  backofficeGetGoldenRecordBrandList: [
    'GET /backoffice/metadata/brands',
    ['page', 'search'],
    { 403: 'Forbidden' },
  ],
  backofficeGetMetadataManufacturerList: [
    'GET /backoffice/metadata/manufacturers',
    ['page', 'search'],
    { 403: 'Forbidden' },
  ],
  backofficeGetMetadataSalesUnitPkggList: [
    'GET /backoffice/metadata/salesunitpkgg',
    ['page', 'search'],
    { 403: 'Forbidden' },
  ],
  externalDeleteMetadata: [
    'DELETE /external/tarnik/metadata/{metadataExternalId}',
    ['metadataExternalId'],
    { 401: 'Not Authorized', 404: 'Not Found' },
  ],
  externalUnlinkMetadata: [
    'DELETE /external/tarnik/metadata/link/{productUuid}',
    ['productUuid'],
    { 401: 'Not Authorized', 404: 'Not Found' },
  ],
  externalLinkMetadata: [
    'POST /external/tarnik/metadata/link',
    ['body'],
    { 401: 'Not Authorized', 404: 'Not Found', 422: 'Validation error' },
  ],
  externalImportMetadata: [
    'PUT /external/tarnik/metadata',
    ['body'],
    { 401: 'Not Authorized', 422: 'Validation error' },
  ],
})

export const ProductMerchantSkuProductService = createEndpointClass({
  internalExchangeMerchantSkus: [
    'PATCH /internal/merchants/{merchantUuid}/exchange-external-mapping',
    ['merchantUuid', 'body'],
    { 400: 'Bad request', 404: 'Not Found', 422: 'Validation error' },
  ],
})

export const ProductStatusProductService = createEndpointClass({
  backofficeGetProductsStatusList: ProductProductService.operations.backofficeGetProductsStatusList,
})

export const SystemProductService = createEndpointClass({
  health: ['GET /health', []],
  ping: ['GET /ping', [], { 503: 'Service Unavailable' }],
})

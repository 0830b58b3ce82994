import { completeConfig, createClientClass } from '../core/client'
import {
  AuditLogProductService,
  CategoryProductService,
  DirectReleaseProductService,
  MetadataProductService,
  ProductMerchantSkuProductService,
  ProductProductService,
  ProductStatusProductService,
  SystemProductService,
} from './endpoints'

const DEFAULT_BASE_URL = 'https://product-service.invalid'

/** A copy of the default configuration. Clients don't read it, so changing it has no effect. */
export const OpenAPI = completeConfig(DEFAULT_BASE_URL)

export const ProductServiceClient = createClientClass(DEFAULT_BASE_URL, {
  auditLog: AuditLogProductService,
  category: CategoryProductService,
  directRelease: DirectReleaseProductService,
  metadata: MetadataProductService,
  product: ProductProductService,
  productMerchantSku: ProductMerchantSkuProductService,
  productStatus: ProductStatusProductService,
  system: SystemProductService,
})

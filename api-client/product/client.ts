import { clientClass, completeConfig } from '../core/client'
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

const ADDRESS = 'https://product-service.invalid'

export const OpenAPI = completeConfig(ADDRESS)

export const ProductServiceClient = clientClass(ADDRESS, {
  auditLog: AuditLogProductService,
  category: CategoryProductService,
  directRelease: DirectReleaseProductService,
  metadata: MetadataProductService,
  product: ProductProductService,
  productMerchantSku: ProductMerchantSkuProductService,
  productStatus: ProductStatusProductService,
  system: SystemProductService,
})

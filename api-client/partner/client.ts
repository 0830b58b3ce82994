import { completeConfig, createClientClass } from '../core/client'
import {
  ArticleMerchantMirelService,
  CategoryMerchantMirelService,
  CustomerMerchantMirelService,
  SystemMerchantMirelService,
} from './endpoints'

const DEFAULT_BASE_URL = 'https://partner-service.invalid'

/** A copy of the default configuration. Clients don't read it, so changing it has no effect. */
export const OpenAPI = completeConfig(DEFAULT_BASE_URL)

export const MerchantMirelServiceClient = createClientClass(DEFAULT_BASE_URL, {
  article: ArticleMerchantMirelService,
  category: CategoryMerchantMirelService,
  customer: CustomerMerchantMirelService,
  system: SystemMerchantMirelService,
})

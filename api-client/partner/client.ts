import { clientClass, completeConfig } from '../core/client'
import {
  ArticleMerchantMirelService,
  CategoryMerchantMirelService,
  CustomerMerchantMirelService,
  SystemMerchantMirelService,
} from './endpoints'

const ADDRESS = 'https://partner-service.invalid'

export const OpenAPI = completeConfig(ADDRESS)

export const MerchantMirelServiceClient = clientClass(ADDRESS, {
  article: ArticleMerchantMirelService,
  category: CategoryMerchantMirelService,
  customer: CustomerMerchantMirelService,
  system: SystemMerchantMirelService,
})

import { clientClass, completeConfig } from '../core/client'
import {
  BannerPromotionService,
  FeatureFlagPromotionService,
  IndustryCampaignConsentPromotionService,
  IndustryCampaignPromotionService,
  MerchantCampaignPromotionService,
  MerchantPromotionService,
  SystemPromotionService,
} from './endpoints'

const ADDRESS = 'https://promotion-service.invalid'

export const OpenAPI = completeConfig(ADDRESS)

export const PromotionServiceClient = clientClass(ADDRESS, {
  banner: BannerPromotionService,
  featureFlag: FeatureFlagPromotionService,
  industryCampaign: IndustryCampaignPromotionService,
  industryCampaignConsent: IndustryCampaignConsentPromotionService,
  merchant: MerchantPromotionService,
  merchantCampaign: MerchantCampaignPromotionService,
  system: SystemPromotionService,
})

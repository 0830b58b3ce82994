import { completeConfig, createClientClass } from '../core/client'
import {
  BannerPromotionService,
  FeatureFlagPromotionService,
  IndustryCampaignConsentPromotionService,
  IndustryCampaignPromotionService,
  MerchantCampaignPromotionService,
  MerchantPromotionService,
  SystemPromotionService,
} from './endpoints'

const DEFAULT_BASE_URL = 'https://promotion-service.invalid'

/** A copy of the default configuration. Clients don't read it, so changing it has no effect. */
export const OpenAPI = completeConfig(DEFAULT_BASE_URL)

export const PromotionServiceClient = createClientClass(DEFAULT_BASE_URL, {
  banner: BannerPromotionService,
  featureFlag: FeatureFlagPromotionService,
  industryCampaign: IndustryCampaignPromotionService,
  industryCampaignConsent: IndustryCampaignConsentPromotionService,
  merchant: MerchantPromotionService,
  merchantCampaign: MerchantCampaignPromotionService,
  system: SystemPromotionService,
})

import { constants, type ValueOf } from '../core/constants'

export const MerchantPromotionGroup = constants({
  INACTIVE: 'inactive',
  ACTIVE: 'active',
  PREMIUM: 'premium',
})
export type MerchantPromotionGroup = ValueOf<typeof MerchantPromotionGroup>

export const bannerSlotType = constants({
  HOME: 'HOME',
  MERCHANT_HOME: 'MERCHANT_HOME',
  PRODUCT_CATALOG: 'PRODUCT_CATALOG',
  SHOPPING_LIST: 'SHOPPING_LIST',
})
export type bannerSlotType = ValueOf<typeof bannerSlotType>

export const bannerSlotTypeForIndustryCampaign = constants({
  HOME: 'HOME',
  MERCHANT_HOME: 'MERCHANT_HOME',
  PRODUCT_CATALOG: 'PRODUCT_CATALOG',
  SHOPPING_LIST: 'SHOPPING_LIST',
})
export type bannerSlotTypeForIndustryCampaign = ValueOf<typeof bannerSlotTypeForIndustryCampaign>

export const bannerSlotTypeForProductBrandingCampaign = constants({
  HOME: 'HOME',
  MERCHANT_HOME: 'MERCHANT_HOME',
  PRODUCT_CATALOG: 'PRODUCT_CATALOG',
})
export type bannerSlotTypeForProductBrandingCampaign = ValueOf<
  typeof bannerSlotTypeForProductBrandingCampaign
>

export const campaignStatus = constants({ SCHEDULED: 'scheduled', ACTIVE: 'active', ENDED: 'ended' })
export type campaignStatus = ValueOf<typeof campaignStatus>

export const merchantCampaignType = constants({
  PRODUCT_BRANDING_CAMPAIGN: 'ProductBrandingCampaign',
  INDUSTRY_CAMPAIGN: 'IndustryCampaign',
})
export type merchantCampaignType = ValueOf<typeof merchantCampaignType>

export type Banner = {
  bannerUuid: string
  campaignUuid: string
  imagePath: string
  campaignName?: string
  targetLink?: string
  product?: { directSku: string; merchantSku: string }
  additionalProducts?: { merchantSku: string }[]
  productReference?: string
  campaignConsentUrl?: string
  hasAcceptedConsent?: boolean
  isConsentBasedCampaign?: boolean
}

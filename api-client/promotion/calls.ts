import type { bannerSlotType } from './constants'
import type { Banner } from './records'

export type BannerFilter = {
  /** Absent for the banners of every slot. */
  bannerSlotType?: bannerSlotType
  merchantBannerContext: {
    merchantUuid: string
    /** The id of the merchant connection. */
    customerUuid: string
    merchantBusinessUnitUuid: string
    customerBusinessUnitUuid: string
  }
  merchantUuids: string[]
}

/** Filters, forms and answers of the calls that the app makes. */
export type PromotionCalls = {
  getBannerList: { filter: BannerFilter; answer: { data: Banner[] } }
  getFeatureFlags: { filter: { merchantUuid: string }; answer: { productPromotionsShop: boolean } }
  postIndustryCampaignConsent: { formData: { customerBusinessUnitUuid: string } }
}

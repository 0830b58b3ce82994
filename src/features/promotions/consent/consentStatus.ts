import type { PromotionBanner } from '../../../data/promotionHooks'

const listOfBannerKeysRequiredForConsentBasedCampaign = [
  'targetLink',
  'campaignUuid',
  'campaignConsentUrl',
  'hasAcceptedConsent',
  'isConsentBasedCampaign',
] as const

/** The service marks a lottery by sending these keys at all, whatever they say. */
const isValidConsentBasedCampaignBanner = (banner: PromotionBanner | undefined) =>
  banner !== undefined && listOfBannerKeysRequiredForConsentBasedCampaign.every(key => key in banner)

export const needsConsent = (banner: PromotionBanner) =>
  isValidConsentBasedCampaignBanner(banner) && banner.hasAcceptedConsent !== true

export type TOCStatus =
  /** Nobody knows yet. */
  | 'PENDING'
  /** An acceptance is being sent, or the campaigns are read anew. */
  | 'UPDATING'
  /** There is nothing to ask. */
  | 'ACCEPTED'
  /** The person has been asked since the app started. */
  | 'ACKNOWLEDGED'
  | 'NOT_ACCEPTED'

type Facts = {
  isKnown: boolean
  isUpdating: boolean
  open: readonly Pick<PromotionBanner, 'campaignUuid'>[] | undefined
  seen: readonly string[] | undefined
}

export function consentStatus({ isKnown, isUpdating, open, seen }: Facts): TOCStatus {
  if (!isKnown) return 'PENDING'
  if (isUpdating) return 'UPDATING'
  if (!open?.length) return 'ACCEPTED'
  return open.some(({ campaignUuid }) => seen?.includes(campaignUuid)) ? 'ACKNOWLEDGED' : 'NOT_ACCEPTED'
}

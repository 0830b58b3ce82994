/** The partner wholesaler whose days of delivery the app reads. The app itself asks its settings for him. */
export const isMerchantWithDeliveryDates = (merchantKey: string | undefined) =>
  merchantKey === 'mirel-vostari'

/** The partner wholesaler whose delivery dates can be chosen. The app asks its configuration instead. */
export const isMerchantWithDeliveryDates = (merchantKey: string | undefined) =>
  merchantKey === 'mirel-vostari'

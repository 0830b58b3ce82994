/**
 * Whether this is the merchant whose prices depend on the delivery date. The app uses a function of the same
 * name instead, which reads the merchant's key from the settings.
 */
export const isMerchantWithDeliveryDates = (merchantKey: string | undefined) =>
  merchantKey === 'mirel-vostari'

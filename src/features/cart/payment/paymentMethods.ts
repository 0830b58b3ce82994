import { ShopService } from '@brenvo/api-client'

/** In the order in which they are offered. */
export const paymentMethods = Object.values(ShopService.PaymentMethod)

/** How the provider's widget names what belongs to a method. */
export const paymentBrands: Record<ShopService.PaymentMethod, string> = {
  PP: 'PAYPAL',
  CC: 'VISA MASTER AMEX',
}

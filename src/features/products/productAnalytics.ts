import type { Product, SalesUnit } from '@brenvo/api-client'
import { monitoringEvents } from '../../services/monitoringEvents'
import { addToMonitoringQueue } from '../../services/monitoringQueue'
import { formatPrice } from '../../utils/formatPrice'

/** What product analytics learns about a product, with the price of one of its sales units. */
export function describeProduct(product: Product, unit: SalesUnit | undefined) {
  const money = unit?.price ?? unit?.total
  const flags: readonly string[] = product.flags ?? []
  return {
    Price: formatPrice({ price: money?.value ?? 0, decimalPrecision: money?.decimalPrecision ?? 0 }),
    Flags: flags,
    'Article Name': product.name,
    '# flags': flags.length,
    'Article No.': product.directSku,
    'Container Size': product.salesUnit ?? '',
    Packaging: product.typePackagingUnit ?? '',
  }
}

/** Tells monitoring of an amount that a stepper outside the cart has committed. */
export const reportAmount = ({ directSku, flags }: Product, amount: number) =>
  addToMonitoringQueue(monitoringEvents.changeArticleAmount, {
    article: { id: directSku, amount, badge: flags },
  })

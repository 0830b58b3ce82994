import type { Product } from '@brenvo/api-client'
import { useBusinessSearchProducts } from '../../data/productHooks'
import { ALWAYS_STALE } from '../../data/queryClient'
import { formatDate } from '../../utils/formatDate'
import { useDeliveryDateContext } from '../cart/DeliveryDateContext'
import { useActiveShop } from '../merchants/useActiveShop'

/** Our own id of a product, or the merchant's number by which one product names another. Empty, it finds nothing. */
export type ProductName = { directSku: string } | { merchantSku: string }

/** One active product of the shop that the app works for. It is asked for anew by each screen that shows it. */
export function useFoundProduct(name: ProductName) {
  const { customerUuid, merchantBusinessUnitUuid, customerBusinessUnitUuid, merchantUuid } = useActiveShop()
  const { deliveryDate } = useDeliveryDateContext(['deliveryDate'])
  const isOurs = 'directSku' in name
  const sku = isOurs ? name.directSku : name.merchantSku
  const { data, error, isEnabled, isPending, isRefetching, refetch } = useBusinessSearchProducts({
    queryType: isOurs ? 'pdp' : 'successor',
    customerUuid,
    merchantBusinessUnitUuid,
    filter: {
      active: true,
      ...(isOurs ? { directSku: [sku] } : { merchantSkus: [sku] }),
      customerBusinessUnitUuid,
      merchantUuid,
    },
    page: { limit: 1, offset: 0 },
    deliveryDate: formatDate(deliveryDate?.date),
    options: { enabled: Boolean(sku), staleTime: ALWAYS_STALE, gcTime: 0 },
  })
  const record: Product | undefined = data?.products[0]?.attributes.data
  return {
    record,
    error,
    /** The first answer is still to come, if need be after the line. */
    isAwaited: isEnabled && isPending,
    isRefetching,
    // without its number the search would find just any product
    refetch: () => void (isEnabled && refetch()),
  }
}

import { useAtomValue } from 'jotai'
import type { CartReading } from '../../data/cart/cartUpdates'
import { formatDate } from '../../utils/formatDate'
import { useMerchantContext } from '../merchants/MerchantContext'
import { useActiveShop } from '../merchants/useActiveShop'
import { useDeliveryDateContext } from './DeliveryDateContext'
import { cartSortAtom } from './sorting/cartSorting'

/** Which cart belongs to the shop that the app works for, and the day whose prices it shows, if they differ. */
export function useActiveCart(): CartReading {
  const { customerBusinessUnitUuid, merchantBusinessUnitUuid } = useActiveShop()
  const { merchantHasDeliveryDates } = useMerchantContext(['merchantHasDeliveryDates'])
  const { deliveryDate } = useDeliveryDateContext(['deliveryDate'])
  return {
    customerBusinessUnitUuid,
    merchantBusinessUnitUuid,
    deliveryDate: merchantHasDeliveryDates && deliveryDate ? formatDate(deliveryDate.date) : undefined,
    sort: useAtomValue(cartSortAtom).type,
  }
}

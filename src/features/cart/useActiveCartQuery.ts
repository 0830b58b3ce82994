import { useBusinessGetCartByBusinessUnitsWithProducts } from '../../data/cart/cartHooks'
import { useMerchantContext } from '../merchants/MerchantContext'
import { useDeliveryDateContext } from './DeliveryDateContext'
import { useActiveCart } from './useActiveCart'

/** The reading of the active cart. At the partner it waits for his days, since prices depend on them. */
export function useActiveCartQuery() {
  const { merchantHasDeliveryDates } = useMerchantContext(['merchantHasDeliveryDates'])
  const { deliveryDatesCompleted } = useDeliveryDateContext(['deliveryDatesCompleted'])
  return useBusinessGetCartByBusinessUnitsWithProducts({
    ...useActiveCart(),
    // he may offer no day at all, and has a cart all the same
    merchantHasDeliveryDates: merchantHasDeliveryDates && !deliveryDatesCompleted,
  })
}

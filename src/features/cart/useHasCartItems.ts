import { useBusinessGetCartByBusinessUnitsWithProducts } from '../../data/cart/cartHooks'
import { useMerchantContext } from '../merchants/MerchantContext'
import { useActiveCart } from './useActiveCart'

/** Whether something waits to be ordered. */
export function useHasCartItems(): boolean {
  const { merchantHasDeliveryDates } = useMerchantContext(['merchantHasDeliveryDates'])
  const { data } = useBusinessGetCartByBusinessUnitsWithProducts({
    ...useActiveCart(),
    merchantHasDeliveryDates,
  })
  return Boolean(data?.cartItems.length)
}

import { useEffect, useEffectEvent } from 'react'
import type { RouteName } from '../../navigation/routes'
import { useDeliveryDateContext } from './DeliveryDateContext'
import type { ShownProducts } from './priceService'

/** The partner's prices come from a service of his own, which may be down. */
export function usePriceServiceCheck(from: RouteName, products: ShownProducts) {
  const { checkPriceServiceAvailabilityGlobally } = useDeliveryDateContext([
    'checkPriceServiceAvailabilityGlobally',
  ])
  const check = useEffectEvent(checkPriceServiceAvailabilityGlobally)
  useEffect(() => {
    if (products.length > 0) check(from, products)
  }, [from, products])
}

import { useEffect, useEffectEvent } from 'react'
import { useIsScreenActive } from '../../../services/useIsScreenActive'
import { useDeliveryDateContext } from '../DeliveryDateContext'

/** Reads the partner's days anew each time that the screen comes to the front. */
export function useFreshDeliveryDates() {
  const { refetchDeliveryDates } = useDeliveryDateContext(['refetchDeliveryDates'])
  const refetch = useEffectEvent(refetchDeliveryDates)
  const isActive = useIsScreenActive()
  useEffect(() => {
    if (isActive) refetch()
  }, [isActive])
}

import { useState } from 'react'
import { OrderDeliveryType } from '../../../data/graphqlSchema'
import type { DeliveryDate } from '../../../utils/deliveryDates'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { useDeliveryDateContext } from '../DeliveryDateContext'

const { DELIVERY, PICK_UP } = OrderDeliveryType

/** How and when the goods come. As long as nothing was chosen, the next day on offer counts. */
export function useDayChoice() {
  const merchant = useMerchantContext([
    'isLoading',
    'merchantHasDeliveryDates',
    'isPickupEnabled',
    'isDeliveryDaySelectorEnabled',
    'pickupDates',
    'businessUnitDeliveryDates',
  ])
  const { isLoading, isPickupEnabled, isDeliveryDaySelectorEnabled } = merchant
  const { deliveryDate } = useDeliveryDateContext(['deliveryDate'])
  const [type, setSelectedDeliveryType] = useState<OrderDeliveryType>()
  const [pickupDate, setSelectedPickupDate] = useState<DeliveryDate>()
  const [unitDate, setSelectedBUDeliveryDate] = useState<DeliveryDate>()

  const offered = [isDeliveryDaySelectorEnabled && DELIVERY, isPickupEnabled && PICK_UP].filter(Boolean)
  const selectedDeliveryType = type && offered.includes(type) ? type : offered[0] || undefined
  return {
    merchantHasDeliveryDates: merchant.merchantHasDeliveryDates,
    isPickupEnabled,
    isDeliveryDaySelectorEnabled,
    deliveryDate,
    selectedDeliveryType: isLoading ? undefined : selectedDeliveryType,
    setSelectedDeliveryType,
    selectedPickupDate: pickupDate ?? merchant.pickupDates[0],
    setSelectedPickupDate,
    selectedBUDeliveryDate: unitDate ?? merchant.businessUnitDeliveryDates[0],
    setSelectedBUDeliveryDate,
  }
}

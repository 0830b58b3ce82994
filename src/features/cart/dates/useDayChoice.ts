import { useState } from 'react'
import { OrderDeliveryType } from '../../../data/graphqlSchema'
import type { DeliveryDate } from '../../../utils/deliveryDates'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { useDeliveryDateContext } from '../DeliveryDateContext'
import { useKeptDate } from './useKeptDate'

const { DELIVERY, PICK_UP } = OrderDeliveryType

/** How and when the goods come. As long as nothing was chosen, the next day on offer counts. */
export function useDayChoice({ hasGoods }: { hasGoods: boolean }) {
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

  const offered = [isDeliveryDaySelectorEnabled && DELIVERY, isPickupEnabled && PICK_UP].filter(Boolean)
  const selectedDeliveryType = type && offered.includes(type) ? type : offered[0] || undefined
  const shownType = hasGoods && !isLoading && selectedDeliveryType
  const [selectedPickupDate, setSelectedPickupDate] = useDay(merchant.pickupDates, shownType === PICK_UP)
  const [selectedBUDeliveryDate, setSelectedBUDeliveryDate] = useDay(
    merchant.businessUnitDeliveryDates,
    shownType === DELIVERY,
  )
  return {
    merchantHasDeliveryDates: merchant.merchantHasDeliveryDates,
    isPickupEnabled,
    isDeliveryDaySelectorEnabled,
    deliveryDate,
    selectedDeliveryType: isLoading ? undefined : selectedDeliveryType,
    setSelectedDeliveryType,
    selectedPickupDate,
    setSelectedPickupDate,
    selectedBUDeliveryDate,
    setSelectedBUDeliveryDate,
  }
}

/** A day that was shown counts as chosen, also once the merchant stops offering it: his refusal then asks for another. */
function useDay(offered: readonly DeliveryDate[], isShown: boolean) {
  const [chosen, choose] = useState<DeliveryDate>()
  const day = useKeptDate(chosen, offered) ?? offered[0]
  if (isShown && day !== chosen) choose(day)
  return [day, choose] as const
}

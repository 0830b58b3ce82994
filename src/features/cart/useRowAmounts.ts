import { useStableHandlers } from '../../components/hooks/useStableHandlers'
import { useMerchantContext } from '../merchants/MerchantContext'
import type { RowAmount } from '../products/rows/ProductSalesUnits'
import { TrackAmountAction, useTrackProductAmount } from '../products/useTrackProductAmount'
import { useDeliveryDateContext } from './DeliveryDateContext'
import { useChangeAmount } from './useChangeAmount'

/** What products need to be ordered outside the cart: for which day, how prices read, and where amounts go. */
export function useRowAmounts() {
  const { merchantHasDeliveryDates, priceFormatOnFrontend } = useMerchantContext([
    'merchantHasDeliveryDates',
    'priceFormatOnFrontend',
  ])
  const { deliveryDate } = useDeliveryDateContext(['deliveryDate'])
  const { handleProductAmountAction } = useTrackProductAmount()
  const track = (action: TrackAmountAction) => (change: RowAmount) =>
    handleProductAmountAction({ ...change, action })

  const onChangeAmount = useChangeAmount()
  const handlers = useStableHandlers({
    onBlurTextInput: track(TrackAmountAction.TYPED),
    onPressIncrementProductAmount: track(TrackAmountAction.INCREMENT),
    onPressDecrementProductAmount: track(TrackAmountAction.DECREMENT),
  })
  return {
    ...handlers,
    onChangeAmount,
    deliveryDate,
    merchantHasDeliveryDates,
    numberFormatOptions: priceFormatOnFrontend.MERCHANT_CATALOGUE_ITEMS,
  }
}

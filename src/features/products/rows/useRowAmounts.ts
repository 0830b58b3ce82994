import { useStableHandlers } from '../../../components/hooks/useStableHandlers'
import { useDeliveryDateContext } from '../../cart/DeliveryDateContext'
import { useChangeAmount } from '../../cart/useChangeAmount'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { TrackAmountAction, useTrackProductAmount } from '../useTrackProductAmount'
import type { RowAmount } from './ProductSalesUnits'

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

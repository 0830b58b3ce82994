import { Keyboard } from 'react-native'
import { useStableHandlers } from '../../components/hooks/useStableHandlers'
import { showSnackbar } from '../../components/snackbar/snackbar'
import { SyncFlags } from '../../services/monitoringQueue'
import { useDeliveryDateContext } from '../cart/DeliveryDateContext'
import { useActiveCart } from '../cart/useActiveCart'
import { useUpdateCartItemOffline } from '../cart/useUpdateCartItemOffline'
import { isMerchantEditable } from '../merchants/connectionState'
import { useMerchantContext } from '../merchants/MerchantContext'
import type { RowAmount } from '../products/rows/ListItemWithSalesUnits'
import { TrackAmountAction, useTrackProductAmount } from '../products/useTrackProductAmount'

/** What all rows of the catalogue share: how they look, and where their amounts go. */
export function useCatalogueRows({ onDeleteProduct }: { onDeleteProduct: (directSku: string) => void }) {
  const { customerDetails, merchantHasDeliveryDates, priceFormatOnFrontend } = useMerchantContext([
    'customerDetails',
    'merchantHasDeliveryDates',
    'priceFormatOnFrontend',
  ])
  const { deliveryDate } = useDeliveryDateContext(['deliveryDate'])
  const { handleProductAmountAction } = useTrackProductAmount()
  const track = (action: TrackAmountAction) => (change: RowAmount) =>
    handleProductAmountAction({ ...change, action })

  const onChangeAmount = useUpdateCartItemOffline({
    ...useActiveCart(),
    // the cart puts itself right; the person only has to know
    onCartUpdateSettled(flag) {
      if (flag !== SyncFlags.ERROR) return
      Keyboard.dismiss()
      showSnackbar({ snackType: 'error', text: 'merchantShopScreen.errorUpdateAmount' })
    },
  })
  const areOwnProducts = isMerchantEditable(customerDetails.activeMerchant?.merchantType)
  const handlers = useStableHandlers({
    onDelete: areOwnProducts
      ? ({ product }: { product: { directSku: string } }) => onDeleteProduct(product.directSku)
      : undefined,
    onBlurTextInput: track(TrackAmountAction.TYPED),
    onPressIncrementProductAmount: track(TrackAmountAction.INCREMENT),
    onPressDecrementProductAmount: track(TrackAmountAction.DECREMENT),
  })
  return {
    ...handlers,
    onChangeAmount,
    deliveryDate,
    merchantHasDeliveryDates,
    areOwnProducts,
    numberFormatOptions: priceFormatOnFrontend.MERCHANT_CATALOGUE_ITEMS,
  }
}

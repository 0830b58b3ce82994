import { useAppTranslations } from '../../../i18n/TranslationContext'
import { useOfflineStatus } from '../../../services/connection'
import { isMerchantEditable } from '../../merchants/connectionState'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { getSuccessorOrReplacementSku, makeProduct } from '../../products/productModel'
import { isProductDisabled } from '../../products/productTags'
import { useFoundProduct } from '../useFoundProduct'
import { useSheetProduct } from '../useSheetProduct'

/** A product, and the one that the merchant offers in its place. */
export function useProductDetailsBottomSheetModel(directSku: string) {
  const { i18n } = useAppTranslations(['i18n'])
  const { customerDetails, merchantHasDeliveryDates } = useMerchantContext([
    'customerDetails',
    'merchantHasDeliveryDates',
  ])
  // where amounts depend on a day, they are changed in the rows, which watch its deadline
  const hasAmounts = !merchantHasDeliveryDates
  const { face, product, retry } = useSheetProduct(
    { directSku },
    { needsCart: hasAmounts, sheetName: 'useProductDetailsBottomSheetModel' },
  )
  const successor = useFoundProduct({
    merchantSku: getSuccessorOrReplacementSku(product?.rawProductForBackend ?? {}),
  })
  const { isOffline } = useOfflineStatus()

  return {
    face,
    product,
    retry,
    successorProduct: successor.record && makeProduct(successor.record, i18n.t),
    isSuccessorProductsDataLoading: successor.isAwaited && !isOffline,
    merchantHasDeliveryDates,
    isMerchantNonApi: isMerchantEditable(customerDetails.activeMerchant?.merchantType ?? 'none'),
    canBeOrdered: hasAmounts && !isProductDisabled({ tags: product?.flags, active: product?.isActive }),
  }
}

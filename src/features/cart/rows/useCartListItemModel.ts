import type { Product } from '@brenvo/api-client'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import type { DeliveryDate } from '../../../utils/deliveryDates'
import { getTranslatedSubtitle } from '../../products/ownProducts'
import { isProductDisabled, productTagBuilder } from '../../products/productTags'
import { useOrderDeadline } from '../../products/rows/useOrderDeadline'

type Inputs = {
  merchantHasDeliveryDates: boolean
  product: Product
  deliveryDate: DeliveryDate | undefined
}

/** What a row of the cart says about its product, and whether its amount can still be changed. */
export function useCartListItemModel({ merchantHasDeliveryDates, product, deliveryDate }: Inputs) {
  const { i18n } = useAppTranslations(['i18n'])
  const { flags, active, salesUnit, typePackagingUnit, metadata } = product
  const category = metadata?.category?.name
  return {
    ...useOrderDeadline({ product, deliveryDate, merchantHasDeliveryDates }),
    subTitle: merchantHasDeliveryDates
      ? undefined
      : getTranslatedSubtitle({ category, salesUnit, typePackagingUnit }, i18n.t),
    availabilityTags: productTagBuilder(flags).formatted,
    isItemDisabledBasedOnTags: isProductDisabled({ tags: flags, active }),
  }
}

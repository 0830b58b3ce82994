import type { Product } from '@brenvo/api-client'
import { useState } from 'react'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import { ActionTypes, Synchronizer } from '../../../services/synchronizer'
import { useAction } from '../../../services/useAction'
import type { DeliveryDate } from '../../../utils/deliveryDates'
import { checkOrderDeadlineForIndividualProduct } from '../../../utils/orderDeadline'

type Inputs = {
  product: Pick<Product, 'directSku' | 'price'>
  deliveryDate: DeliveryDate | undefined
  merchantHasDeliveryDates: boolean | undefined
}

/**
 * Whether a product can still be ordered for the chosen day, and what there is to say about it. The clock is read when
 * the day or the product changes, and by steppers before each change: one that is refused calls
 * `invalidateItemsLocally`, and all rows of the product are closed until another day is chosen.
 */
export function useOrderDeadline({ product, deliveryDate, merchantHasDeliveryDates }: Inputs) {
  const { i18n } = useAppTranslations(['i18n'])
  const { directSku, price } = product
  const articleDeadline = price?.orderDeadline
  const choice = [
    directSku,
    articleDeadline,
    deliveryDate?.date.getTime(),
    deliveryDate?.deadLine.getTime(),
  ].join()
  const [refused, setRefused] = useState<string>()

  useAction(ActionTypes.ITEM_DISABLED_IN_SHOP, disabled => {
    if (merchantHasDeliveryDates && disabled.directSku === directSku) setRefused(choice)
  })

  const state =
    refused === choice
      ? { deadlineExceeded: true, productDeadlineMessage: i18n.t('merchantShopScreen.cutOffTimeExceeded') }
      : merchantHasDeliveryDates
        ? checkOrderDeadlineForIndividualProduct({
            customerDeadline: deliveryDate?.deadLine,
            articleDeadline,
            t: i18n.t,
          })
        : { deadlineExceeded: false, productDeadlineMessage: undefined }
  return {
    ...state,
    invalidateItemsLocally: () =>
      Synchronizer.getInstance().dispatch({
        type: ActionTypes.ITEM_DISABLED_IN_SHOP,
        payload: { directSku, isSalesUnitDisabled: true },
      }),
  }
}

import {
  type CartReading,
  fetchBusinessGetCartByBusinessUnitsWithProducts,
} from '../../../data/cart/cartUpdates'
import { logError } from '../../../services/logging'
import { stableEmptyArray } from '../../../utils/constants'
import type { DeliveryDate } from '../../../utils/deliveryDates'
import { formatDate } from '../../../utils/formatDate'
import { showDeliveryDateChangedSuccessMessageMirel } from '../cartMessages'
import { useDeliveryDateContext } from '../DeliveryDateContext'
import { PartnerDeliveryDate } from './PartnerDeliveryDate'

type Props = { cart: CartReading; disabled: boolean; isExpanded: boolean; onExpand: () => void }

/** The partner's prices change with the day, so the cart is read anew. */
export function CartDeliveryDate({ cart, ...tile }: Props) {
  const { setUnavailableDirectSkuList } = useDeliveryDateContext(['setUnavailableDirectSkuList'])
  const readCart = async ({ date }: DeliveryDate) => {
    try {
      await fetchBusinessGetCartByBusinessUnitsWithProducts({ ...cart, deliveryDate: formatDate(date) })
      setUnavailableDirectSkuList(stableEmptyArray)
      showDeliveryDateChangedSuccessMessageMirel()
    } catch (error) {
      logError(`Error when fetching cart after updating delivery date ${error}`)
    }
  }
  return <PartnerDeliveryDate {...tile} hasSpacing={false} onChange={day => void readCart(day)} />
}

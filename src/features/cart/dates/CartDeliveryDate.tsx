import type { DeliveryDate } from '../../../utils/deliveryDates'
import { showDeliveryDateChangedSuccessMessageMirel } from '../cartMessages'
import { useDeliveryDateContext } from '../DeliveryDateContext'
import { PartnerDeliveryDate } from './PartnerDeliveryDate'

type Props = { disabled: boolean; isExpanded: boolean; onExpand: () => void }

/** The partner's prices change with the day, so the cart is read anew. */
export function CartDeliveryDate(tile: Props) {
  const { readCartFor } = useDeliveryDateContext(['readCartFor'])
  const readCart = async (day: DeliveryDate) => {
    if (await readCartFor(day)) showDeliveryDateChangedSuccessMessageMirel()
  }
  return <PartnerDeliveryDate {...tile} hasSpacing={false} onChange={day => void readCart(day)} />
}

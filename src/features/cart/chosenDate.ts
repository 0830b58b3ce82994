import {
  type DeliveryDate,
  findDeliveryDateWithSameDate,
  getDefaultDeliveryDate,
} from '../../utils/deliveryDates'
import { formatDate } from '../../utils/formatDate'

/**
 * The day that a unit orders for, with the deadline that the merchant names for it now. It stays chosen until the
 * midnight after that, so that nobody orders for another day than the one he saw; then the next one takes its place.
 */
export function keepOrMoveDate(
  chosen: DeliveryDate | undefined,
  offered: readonly DeliveryDate[],
  now = new Date(),
): DeliveryDate | undefined {
  const current = findDeliveryDateWithSameDate(offered, chosen?.date) ?? chosen
  if (current && formatDate(current.deadLine) >= formatDate(now)) return current
  return getDefaultDeliveryDate(offered, now) ?? current
}

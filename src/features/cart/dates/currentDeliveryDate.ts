import {
  type DeliveryDate,
  findDeliveryDateWithSameDate,
  getDefaultDeliveryDate,
} from '@/utils/deliveryDates'
import { formatDate } from '@/utils/formatDate'

/**
 * The selected delivery date with its current deadline. It stays selected until midnight after the deadline,
 * so that users never order for another date than the one they saw. Then the next available date replaces it.
 */
export function getCurrentDeliveryDate(
  chosen: DeliveryDate | undefined,
  offered: readonly DeliveryDate[],
  now = new Date(),
): DeliveryDate | undefined {
  const current = findDeliveryDateWithSameDate(offered, chosen?.date) ?? chosen
  if (current && formatDate(current.deadLine) >= formatDate(now)) return current
  return getDefaultDeliveryDate(offered, now) ?? current
}

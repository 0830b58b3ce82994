import { type DeliveryDate, getDefaultDeliveryDate } from '../../utils/deliveryDates'

/**
 * The day that a unit orders for. It stays chosen until the midnight after its deadline, so that nobody orders for
 * another day than the one he saw; then the next one takes its place.
 */
export const keepOrMoveDate = (
  chosen: DeliveryDate | undefined,
  offered: readonly DeliveryDate[],
  /** Its first moment. */
  today: Date,
): DeliveryDate | undefined =>
  chosen && chosen.deadLine >= today ? chosen : (getDefaultDeliveryDate(offered, today) ?? chosen)

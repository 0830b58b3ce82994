import { useSyncExternalStore } from 'react'
import type { DeliveryDate } from '../../../utils/deliveryDates'
import { everyMinute } from '../../../utils/everyMinute'
import { keepOrMoveDate } from '../chosenDate'

/** `keepOrMoveDate` while time passes. */
export const useKeptDate = (chosen: DeliveryDate | undefined, offered: readonly DeliveryDate[]) =>
  useSyncExternalStore(everyMinute, () => keepOrMoveDate(chosen, offered))

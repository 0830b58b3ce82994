import { useSyncExternalStore } from 'react'
import { formatDurationToTime } from '../../utils/dateTexts'
import { isDeliveryDateInvalid, isInvalidSoon } from '../../utils/deliveryDates'
import { everyMinute } from '../../utils/everyMinute'

const never = () => () => {}

/** How an ordering deadline stands this minute. Who shows it redraws only when that changes. */
export function useDeliveryDateCountdown({ deadLine }: { deadLine: Date | undefined }) {
  const state = useSyncExternalStore(deadLine ? everyMinute : never, () => {
    if (!deadLine) return 'open'
    if (isDeliveryDateInvalid(deadLine)) return 'expired'
    return isInvalidSoon(deadLine) ? formatDurationToTime(deadLine) : 'open'
  })
  const willBeInvalidSoon = state !== 'open' && state !== 'expired'
  return {
    isInvalid: state === 'expired',
    willBeInvalidSoon,
    /** The time left, "01:31", while the deadline is near. */
    countdown: willBeInvalidSoon ? state : '',
  }
}

import type { Hours } from '@brenvo/api-client'
import { NON_BREAKING_HYPHEN, NON_BREAKING_SPACE } from '@brenvo/design-system'
import { ServiceTimesToolbox } from '@brenvo/toolbox'
import { convertListRestServiceTimeToGQL } from '../../../utils/serviceTimes'

type Inputs = {
  /** The day of pickup. */
  day: Date | undefined
  merchantPickupHours: Hours[]
  merchantOpeningHours: Hours[]
}

/** When the goods can be fetched on a day: whenever the shop is open, if that covers the hours of pickup. */
export function getAvailablePickupTimes({
  day,
  merchantPickupHours,
  merchantOpeningHours,
}: Inputs): string[] {
  if (!day) return []
  const onThatDay = (hours: Hours[]) =>
    ServiceTimesToolbox.remapServiceTimeList(convertListRestServiceTimeToGQL(hours))[day.getDay()] ?? []
  const pickup = onThatDay(merchantPickupHours)
  const opening = onThatDay(merchantOpeningHours)
  return (covers(opening, pickup) ? opening : pickup).map(({ timeFrom, timeTo }) =>
    [timeFrom, NON_BREAKING_HYPHEN, timeTo].join(NON_BREAKING_SPACE),
  )
}

type Times = Parameters<
  typeof ServiceTimesToolbox.doesServiceTimes1IncludeServiceTimes2
>[0]['serviceTimeList1']

/** Hours that run past midnight can't be compared; those of pickup are right in any case. */
function covers(serviceTimeList1: Times, serviceTimeList2: Times): boolean {
  try {
    return ServiceTimesToolbox.doesServiceTimes1IncludeServiceTimes2({ serviceTimeList1, serviceTimeList2 })
  } catch {
    return false
  }
}

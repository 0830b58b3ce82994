import type { Hours } from '@brenvo/api-client'
import type { ServiceDay, ServiceTime } from '@brenvo/toolbox'

const days: Record<Hours['dayFrom'], ServiceDay> = {
  mon: 'MON',
  tue: 'TUE',
  wed: 'WED',
  thu: 'THU',
  fri: 'FRI',
  sat: 'SAT',
  sun: 'SUN',
}

/** The toolbox reckons with days as GraphQL writes them. */
export const convertRestServiceTimeToGQL = (time: Hours): ServiceTime => ({
  __typename: 'ServiceTime',
  ...time,
  dayFrom: days[time.dayFrom],
  dayTo: days[time.dayTo],
})

export const convertListRestServiceTimeToGQL = (times: Hours[]) => times.map(convertRestServiceTimeToGQL)

import type { Offer } from './records.ts'
import type { World } from './service.ts'

const HOUR = 60 * 60 * 1000
const DAY = 24 * HOUR

type Rule = {
  /** The first day, counted from today. */
  from: number
  count: number
  /** Days run from Monday to this one. */
  lastWeekday: number
  /** Hours from the day's first moment in UTC. */
  deadline: number
}
const delivery: Rule = { from: 1, count: 10, lastWeekday: 6, deadline: -7 }
const pickup: Rule = { from: 0, count: 10, lastWeekday: 6, deadline: 14 }
const partner: Rule = { from: 1, count: 8, lastWeekday: 5, deadline: -6 }

const iso = (time: number) => new Date(time).toISOString()

function daysBy({ from, count, lastWeekday, deadline }: Rule, now: number) {
  const days: Offer[] = []
  for (let day = now - (now % DAY) + from * DAY; days.length < count; day += DAY) {
    const weekday = new Date(day).getUTCDay()
    if (weekday === 0 || weekday > lastWeekday) continue
    days.push({ date: iso(day + 12 * HOUR), deadline: iso(day + deadline * HOUR) })
  }
  return days
}

/** A merchant's own `dates` stand in for the computed ones. */
const open = (world: World, given: Offer[] | undefined, rule: Rule) =>
  (given ?? daysBy(rule, world.now())).filter(({ deadline }) => Date.parse(deadline) > world.now())

export const deliveryDates = (world: World, merchantUuid: string) =>
  open(world, world.store.merchants[merchantUuid]?.dates, delivery)

export function pickupDates(world: World, merchantUuid: string) {
  const merchant = world.store.merchants[merchantUuid]
  return open(
    world,
    merchant?.dates ?? (merchant?.pickupDates.length ? merchant.pickupDates : undefined),
    pickup,
  )
}

/** The merchant whose delivery dates the app asks for on their own, and whose prices follow them. */
export const PARTNER_KEY = 'mirel-vostari'

const partnerDays = ({ store }: World) =>
  Object.values(store.merchants).find(({ key }) => key === PARTNER_KEY)?.dates

export const partnerDates = (world: World) => open(world, partnerDays(world), partner)

/** Until when to order for a day ("2026-01-05"), even if that has passed. */
export const partnerDeadline = (world: World, day: string) =>
  partnerDays(world)?.find(({ date }) => date.startsWith(day))?.deadline ??
  iso(Date.parse(day) + partner.deadline * HOUR)

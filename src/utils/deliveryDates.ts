import { DEFAULT_EXPIRATION_SOON_MILLISECONDS } from './constants'
import { areDatesTheSame } from './sameDay'

/** A day of delivery or pickup, and the last moment to order for it. */
export type DeliveryDate = { date: Date; deadLine: Date }
/** The same as it travels and as it is stored. */
export type DeliveryDateISO = { date: string; deadLine: string }

export const convertDeliveryDateToISO = ({ date, deadLine }: DeliveryDate): DeliveryDateISO => ({
  date: date.toISOString(),
  deadLine: deadLine.toISOString(),
})

/** Nothing for what is missing or damaged: without a day and a deadline there is nothing to order for. */
export function convertDeliveryDateISOToDate(given: DeliveryDateISO | undefined): DeliveryDate | undefined {
  if (!given) return undefined
  const { date, deadLine } = { date: new Date(given.date), deadLine: new Date(given.deadLine) }
  return Number.isNaN(date.getTime() + deadLine.getTime()) ? undefined : { date, deadLine }
}

/** The dates that a service offers, the next one first. */
export const normalizeDeliveryDates = (dates: readonly DeliveryDateISO[] = []): DeliveryDate[] =>
  dates
    .map(convertDeliveryDateISOToDate)
    .filter(date => date !== undefined)
    .sort((a, b) => a.date.getTime() - b.date.getTime())

/** The next date for which one can still order. */
export const getDefaultDeliveryDate = (dates: readonly DeliveryDate[], now = new Date()) =>
  dates.find(({ deadLine }) => !isDeliveryDateInvalid(deadLine, now))

/** The offered date of a day that was picked in the calendar. */
export const findDeliveryDateWithSameDate = (dates: readonly DeliveryDate[] = [], day: Date | undefined) =>
  day && dates.find(({ date }) => areDatesTheSame(date, day))

/** Whether a deadline has passed. */
export const isDeliveryDateInvalid = (deadLine: Date | undefined, now = new Date()): boolean =>
  deadLine !== undefined && deadLine <= now

/** Whether a deadline is near. In its last second there is no time left to tell. */
export function isInvalidSoon(
  deadLine: Date,
  soon = DEFAULT_EXPIRATION_SOON_MILLISECONDS,
  now = new Date(),
): boolean {
  const left = deadLine.getTime() - now.getTime()
  return left > 1000 && left <= soon
}

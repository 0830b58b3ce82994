import type { DayMark } from '../../../components/calendar/Calendar'
import { formatDate } from '../../../utils/formatDate'

/** All days from the first date to the last, both included, as the calendar names them. */
export function getDaysBetweenDates(first: Date, last: Date): string[] {
  const days: string[] = []
  // counted by the calendar: where clocks change, a day has no 24 hours
  const dayAfter = (count: number) => new Date(first.getFullYear(), first.getMonth(), first.getDate() + count)
  for (let day = dayAfter(0); day <= last; day = dayAfter(days.length)) days.push(formatDate(day))
  return days
}

type Inputs = {
  /** The only days that can be chosen, the earliest first. */
  includedDates: readonly Date[] | undefined
  selectedCalendarDate: Date | undefined
  now?: Date
}

/** What the calendar shows of the days on offer. Today is marked in any case, for people to find their way. */
export function markDays({ includedDates, selectedCalendarDate, now = new Date() }: Inputs) {
  const included = includedDates?.map(date => formatDate(date)) ?? []
  const [first, last] = [includedDates?.[0], includedDates?.at(-1)]
  const days = first && last ? getDaysBetweenDates(first, last) : []
  if (includedDates) days.push(formatDate(now))
  const selected = selectedCalendarDate && formatDate(selectedCalendarDate)
  const markedDates: Record<string, DayMark> = Object.fromEntries(
    days.map(day => [day, { selected: day === selected, disabled: !included.includes(day) }]),
  )
  return { markedDates, dateRange: { start: included[0], end: included.at(-1) } }
}

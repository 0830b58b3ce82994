import { i18nRef, translate } from '../i18n/translate'
import { formatDate } from './formatDate'
import { areDatesTheSame } from './sameDay'

// Dates as people read them; what services are asked with comes from `formatDate.ts`.

export const formatToDate = (date = new Date()) => formatDate(date, 'dd.MM.yyyy')

/** The day in the app's language: "Dienstag 05.03.2024", or "Heute 05.03.2024". */
export function formatDay(date: Date, now = new Date()): string {
  const weekday = areDatesTheSame(date, now)
    ? translate('global.today')
    : date.toLocaleDateString(i18nRef.current?.locale, { weekday: 'long' })
  return `${weekday} ${formatToDate(date)}`
}

/** The clock time that a merchant wrote, who means his own wall clock and sends it as UTC. */
export function formatDateIgnoreTimezone({ date, onlyHours }: { date: Date; onlyHours?: boolean }): string {
  const [day = '', time = ''] = date.toISOString().split('T')
  const clock = time.slice(0, 5)
  return onlyHours ? clock : `${day.split('-').reverse().join('.')}, ${clock}`
}

/** The time left, in hours and minutes. It counts minutes as the clock on the wall shows them. */
export function formatDurationToTime(deadLine: Date, now = new Date()): string {
  const minutes = Math.floor(deadLine.getTime() / 60000) - Math.floor(now.getTime() / 60000)
  return [Math.floor(minutes / 60), minutes % 60].map(part => String(part).padStart(2, '0')).join(':')
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

const parts = {
  yyyy: (date: Date) => String(date.getFullYear()),
  MM: (date: Date) => twoDigits(date.getMonth() + 1),
  dd: (date: Date) => twoDigits(date.getDate()),
  HH: (date: Date) => twoDigits(date.getHours()),
  mm: (date: Date) => twoDigits(date.getMinutes()),
}

/** A day and its time as people read them. */
export const DATE_TIME_PATTERN = 'dd.MM.yyyy, HH:mm'

/** The date in the device's time zone. Unless told otherwise, today, as the shop service is asked for it. */
export const formatDate = (date: Date = new Date(), pattern = 'yyyy-MM-dd') =>
  pattern.replace(/yyyy|MM|dd|HH|mm/g, part => parts[part as keyof typeof parts](date))

/** The first moment of a day like "2026-03-05" in the device's time zone; `new Date(day)` would take Greenwich's. */
export const startOfDay = (day: string) => new Date(`${day}T00:00`)

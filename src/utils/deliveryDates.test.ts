import { initI18n, loadTexts } from '../i18n/initI18n'
import { DEFAULT_EXPIRATION_SOON_MILLISECONDS as SOON } from './constants'
import { formatDate, formatDateIgnoreTimezone, formatDurationToTime } from './dateTexts'
import {
  convertDeliveryDateToISO,
  findDeliveryDateWithSameDate,
  getDefaultDeliveryDate,
  isDeliveryDateInvalid,
  isInvalidSoon,
  normalizeDeliveryDates,
} from './deliveryDates'

const tuesday = { date: '2026-03-10T12:00:00.000Z', deadLine: '2026-03-09T18:00:00.000Z' }
const monday = { date: '2026-03-09T12:00:00.000Z', deadLine: '2026-03-08T18:00:00.000Z' }

test('offered dates come in the order of the days, without damaged ones, and survive storage', () => {
  const dates = normalizeDeliveryDates([tuesday, { date: 'soon', deadLine: '' }, monday])
  expect(dates.map(convertDeliveryDateToISO)).toEqual([monday, tuesday])

  const [first, second] = dates
  expect(getDefaultDeliveryDate(dates, new Date('2026-03-08T17:59:59Z'))).toBe(first)
  expect(getDefaultDeliveryDate(dates, new Date(monday.deadLine))).toBe(second)
  expect(getDefaultDeliveryDate(dates, new Date(tuesday.deadLine))).toBeUndefined()
  // the calendar gives the midnight of the day
  expect(findDeliveryDateWithSameDate(dates, new Date('2026-03-10T00:00'))).toBe(second)
  expect(findDeliveryDateWithSameDate(dates, new Date('2026-03-11T00:00'))).toBeUndefined()
})

test.each([
  ['as far ahead as the window', SOON, 'soon'],
  ['further', SOON + 1, 'open'],
  ['in more than a second', 1001, 'soon'],
  ['in a second', 1000, 'open'],
  ['now', 0, 'passed'],
])('a deadline %s', (_, ahead, state) => {
  const now = new Date('2026-10-25T01:30:00Z')
  const deadLine = new Date(now.getTime() + ahead)
  const found = isDeliveryDateInvalid(deadLine, now)
    ? 'passed'
    : isInvalidSoon(deadLine, SOON, now)
      ? 'soon'
      : 'open'
  expect(found).toBe(state)
})

test.each([
  ['2026-03-05T14:00', '2026-03-05T12:29:30', '01:31'],
  ['2026-03-05T14:00:45', '2026-03-05T12:29:30', '01:31'],
  ['2026-03-05T14:00', '2026-03-05T13:59:10', '00:01'],
  ['2026-03-05T14:00:45', '2026-03-05T14:00:10', '00:00'],
  ['2026-03-29T03:30', '2026-03-29T01:30', '01:00'],
  ['2026-10-25T03:30', '2026-10-25T01:30', '03:00'],
])('until %s from %s there are %s', (deadLine, now, left) => {
  expect(formatDurationToTime(new Date(deadLine), new Date(now))).toBe(left)
})

test.each([
  ['de-DE', ['Heute 05.03.2024', 'Mittwoch 06.03.2024']],
  ['en-US', ['Today 05.03.2024', 'Wednesday 06.03.2024']],
  ['tr-TR', ['Bugün 05.03.2024', 'Çarşamba 06.03.2024']],
])('days are named in the language of the app: %s', async (locale, names) => {
  await loadTexts(locale)
  initI18n(locale)
  const now = new Date('2024-03-05T23:59:59')
  const days = [new Date('2024-03-05T00:00'), new Date('2024-03-06T00:00')]
  expect(days.map(day => formatDate(day, now))).toEqual(names)
})

test('a merchant means the clock on his own wall', () => {
  const date = new Date('2026-03-05T14:00:00Z')
  expect(formatDateIgnoreTimezone({ date, onlyHours: true })).toBe('14:00')
  expect(formatDateIgnoreTimezone({ date })).toBe('05.03.2026, 14:00')
})

import { initI18n } from '../i18n/initI18n'
import { formatDate } from './formatDate'
import { checkOrderDeadlineForIndividualProduct } from './orderDeadline'
import { areDatesTheSame } from './sameDay'

beforeAll(() => void initI18n('de-DE'))

test.each([
  ['just after midnight, still yesterday in UTC', '2026-01-05T00:00:00+01:00', '2026-01-05 00:00'],
  ['just before midnight', '2026-01-05T23:59:59.999+01:00', '2026-01-05 23:59'],
  ['before the clock goes forward', '2026-03-29T00:59:00Z', '2026-03-29 01:59'],
  ['after the clock went forward', '2026-03-29T01:00:00Z', '2026-03-29 03:00'],
  ['the hour that comes twice', '2026-10-25T00:30:00Z', '2026-10-25 02:30'],
  ['the same hour again', '2026-10-25T01:30:00Z', '2026-10-25 02:30'],
])('%s', (_, moment, text) => expect(formatDate(new Date(moment), 'yyyy-MM-dd HH:mm')).toBe(text))

test('days are those of the calendar on the wall', () => {
  const midnight = new Date('2026-03-29T00:00:00+01:00')
  expect(areDatesTheSame(midnight, new Date('2026-03-29T23:59:00+02:00'))).toBe(true)
  expect(areDatesTheSame(midnight, new Date('2026-03-28T23:59:00+01:00'))).toBe(false)
  expect(areDatesTheSame(undefined, midnight)).toBe(false)
  expect(areDatesTheSame(undefined, undefined)).toBe(true)
})

test.each([
  [
    'earlier than the delivery',
    '2026-03-05T13:00:00Z',
    '2026-03-05T12:59:00Z',
    'Bestellfrist 05.03.2026, 14:00 Uhr',
    false,
  ],
  [
    'in its last second',
    '2026-03-05T13:00:00Z',
    '2026-03-05T13:00:00Z',
    'Bestellfrist 05.03.2026, 14:00 Uhr',
    false,
  ],
  ['past', '2026-03-05T13:00:00Z', '2026-03-05T13:00:00.001Z', 'Bestellfrist abgelaufen', true],
  [
    'the same as of the delivery',
    '2026-03-05T17:00:00Z',
    '2026-03-05T12:00:00Z',
    'Bestellfrist 05.03.2026, 18:00 Uhr',
    false,
  ],
  ['later than of the delivery', '2026-03-05T17:01:00Z', '2026-03-06T12:00:00Z', undefined, false],
  ['missing', undefined, '2026-03-06T12:00:00Z', undefined, false],
])('a product deadline: %s', (_, articleDeadline, now, productDeadlineMessage, deadlineExceeded) => {
  const customerDeadline = new Date('2026-03-05T17:00:00Z')
  const result = checkOrderDeadlineForIndividualProduct({
    customerDeadline,
    articleDeadline,
    now: new Date(now),
  })
  expect(result).toEqual({ productDeadlineMessage, deadlineExceeded })
})

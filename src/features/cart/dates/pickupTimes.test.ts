import type { Hours } from '@brenvo/api-client'
import { getAvailablePickupTimes } from './pickupTimes'

const open = (timeFrom: string, timeTo: string, dayFrom = 'mon', dayTo = 'fri') =>
  ({ dayFrom, dayTo, timeFrom, timeTo }) as Hours
const friday = new Date('2026-03-06T12:00:00Z')
const sunday = new Date('2026-03-08T12:00:00Z')

test.each<[string, Date | undefined, Hours[], Hours[], string[]]>([
  [
    'all the time that the shop is open',
    friday,
    [open('09:00', '16:00')],
    [open('07:00', '18:00')],
    ['07:00 18:00'],
  ],
  [
    'the hours of pickup, where the shop closes earlier',
    friday,
    [open('09:00', '20:00')],
    [open('07:00', '18:00')],
    ['09:00 20:00'],
  ],
  [
    'the hours of pickup, where the shop is open past midnight',
    friday,
    [open('09:00', '16:00')],
    [open('18:00', '02:00')],
    ['09:00 16:00'],
  ],
  [
    'the hours of pickup, where they end at midnight',
    friday,
    [open('18:00', '00:00')],
    [open('07:00', '18:00')],
    ['18:00 00:00'],
  ],
  ['nothing on a day off', sunday, [open('09:00', '16:00')], [open('07:00', '18:00')], []],
  ['nothing without a day', undefined, [open('09:00', '16:00')], [], []],
])('goods can be fetched: %s', (_, day, merchantPickupHours, merchantOpeningHours, times) => {
  const given = getAvailablePickupTimes({ day, merchantPickupHours, merchantOpeningHours })
  expect(given.map(time => time.replace(/\s\S\s/, ' '))).toEqual(times)
})

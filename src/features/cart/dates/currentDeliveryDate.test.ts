import type { DeliveryDate } from '@/utils/deliveryDates'
import { getCurrentDeliveryDate } from './currentDeliveryDate'

const day = (date: string, deadLine: string): DeliveryDate => ({
  date: new Date(date),
  deadLine: new Date(deadLine),
})
const monday = day('2026-03-30T12:00', '2026-03-28T23:00')
const tuesday = day('2026-03-31T12:00', '2026-03-29T10:00')
const wednesday = day('2026-04-01T12:00', '2026-03-30T10:00')
const earlierWednesday = day('2026-04-01T12:00', '2026-03-29T12:00')
const laterMonday = day('2026-03-30T12:00', '2026-03-29T18:00')

// daylight saving time starts on 29 March
test.each([
  ['undefined for a unit without dates', '00:00', undefined, [], undefined],
  ['the next one if none was selected', '00:00', undefined, [tuesday, wednesday], tuesday],
  ['never one whose deadline has passed', '10:00', undefined, [tuesday, wednesday], wednesday],
  ['the selected one', '00:00', wednesday, [tuesday, wednesday], wednesday],
  ['the selected one until midnight, even after its deadline', '23:59', tuesday, [wednesday], tuesday],
  ['the next one on the day after the deadline', '00:00', monday, [tuesday, wednesday], tuesday],
  ['the expired one if no other is offered', '00:00', monday, [], monday],
  [
    'the selected one, with its new and earlier deadline',
    '14:00',
    wednesday,
    [earlierWednesday],
    earlierWednesday,
  ],
  ['the selected one, with its new and later deadline', '00:00', monday, [laterMonday, tuesday], laterMonday],
])('the date is %s', (_case, time, chosen, offered, date) => {
  expect(getCurrentDeliveryDate(chosen, offered, new Date(`2026-03-29T${time}`))).toBe(date)
})

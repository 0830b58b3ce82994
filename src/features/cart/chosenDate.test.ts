import type { DeliveryDate } from '../../utils/deliveryDates'
import { keepOrMoveDate } from './chosenDate'

const day = (date: string, deadLine: string): DeliveryDate => ({
  date: new Date(date),
  deadLine: new Date(deadLine),
})
const monday = day('2026-03-30T12:00', '2026-03-28T23:00')
const tuesday = day('2026-03-31T12:00', '2026-03-29T10:00')
const wednesday = day('2026-04-01T12:00', '2026-03-30T10:00')
const earlierWednesday = day('2026-04-01T12:00', '2026-03-29T12:00')
const laterMonday = day('2026-03-30T12:00', '2026-03-29T18:00')

// the clocks change in the night to 29 March
test.each([
  ['nothing for a unit that was never asked about', '00:00', undefined, [], undefined],
  ['the next day for a new unit', '00:00', undefined, [tuesday, wednesday], tuesday],
  ['never one that is over already', '10:00', undefined, [tuesday, wednesday], wednesday],
  ['what was chosen', '00:00', wednesday, [tuesday, wednesday], wednesday],
  ['what was chosen until midnight, though its deadline has passed', '23:59', tuesday, [wednesday], tuesday],
  ['the next day once the deadline was yesterday', '00:00', monday, [tuesday, wednesday], tuesday],
  ['what has expired when nothing is offered', '00:00', monday, [], monday],
  [
    'what was chosen, with a deadline that was brought forward',
    '14:00',
    wednesday,
    [earlierWednesday],
    earlierWednesday,
  ],
  ['what was chosen, with a deadline that was put off', '00:00', monday, [laterMonday, tuesday], laterMonday],
])('the date is %s', (_case, time, chosen, offered, date) => {
  expect(keepOrMoveDate(chosen, offered, new Date(`2026-03-29T${time}`))).toBe(date)
})

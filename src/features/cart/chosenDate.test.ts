import type { DeliveryDate } from '../../utils/deliveryDates'
import { keepOrMoveDate } from './chosenDate'

const day = (date: string, deadLine: string): DeliveryDate => ({
  date: new Date(date),
  deadLine: new Date(deadLine),
})
const monday = day('2026-03-30T12:00', '2026-03-28T23:00')
const tuesday = day('2026-03-31T12:00', '2026-03-29T10:00')
const wednesday = day('2026-04-01T12:00', '2026-03-30T10:00')

// the clocks change in the night to 29 March
test.each([
  ['nothing for a unit that was never asked about', undefined, [], undefined],
  ['the next day for a new unit', undefined, [tuesday, wednesday], tuesday],
  ['what was chosen', wednesday, [tuesday, wednesday], wednesday],
  ['what was chosen until midnight, though its deadline has passed', tuesday, [wednesday], tuesday],
  ['the next day once the deadline was yesterday', monday, [tuesday, wednesday], tuesday],
  ['what has expired when nothing is offered', monday, [], monday],
])('the date is %s', (_case, chosen, offered, date) => {
  expect(keepOrMoveDate(chosen, offered, new Date('2026-03-29T00:00'))).toBe(date)
})

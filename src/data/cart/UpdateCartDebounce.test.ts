import { startSession } from '../../services/session'
import type { Subject } from './requestMap'
import { UpdateCartDebounce } from './UpdateCartDebounce'

type Change = Subject & { newAmount: number; salesUnitId?: string }

beforeEach(() => jest.useFakeTimers({ now: 0 }))
afterEach(() => jest.useRealTimers())

/** Makes the changes at their times, and gives what was sent, and when. */
function play(changes: [at: number, change: Change][]) {
  const sent: [at: number, change: Change][] = []
  const update = UpdateCartDebounce<Change>(change => sent.push([Date.now(), change]), 700)
  for (const [at, change] of changes) {
    jest.advanceTimersByTime(at - Date.now())
    update(change)
  }
  jest.runAllTimers()
  return sent
}

const cart = { customerBusinessUnitUuid: 'bar', merchantBusinessUnitUuid: 'drinks' }
const cola = (newAmount: number, salesUnitId?: string) => ({
  ...cart,
  directSku: 'cola',
  newAmount,
  salesUnitId,
})
const water = (newAmount: number) => ({ ...cart, directSku: 'water', newAmount })

test('three taps on one product are one request, 700 ms after the last', () => {
  expect(
    play([
      [0, cola(1)],
      [600, cola(2)],
      [1200, cola(3)],
    ]),
  ).toEqual([[1900, cola(3)]])
})

test('another product sends the first at once, and neither is lost or sent early', () => {
  expect(
    play([
      [0, cola(1)],
      [200, water(1)],
      [800, water(2)],
    ]),
  ).toEqual([
    [200, cola(1)],
    [1500, water(2)],
  ])
})

test('the same product in the cart of another unit is another change', () => {
  const elsewhere = { ...cola(5), customerBusinessUnitUuid: 'kitchen' }
  expect(
    play([
      [0, cola(1)],
      [200, elsewhere],
    ]),
  ).toEqual([
    [200, cola(1)],
    [900, elsewhere],
  ])
})

test('a cart holds one sales unit of a product, so the later unit counts', () => {
  expect(
    play([
      [0, cola(6, 'bottle')],
      [100, cola(1, 'crate')],
    ]),
  ).toEqual([[800, cola(1, 'crate')]])
})

test('nothing of the last person is sent for the next one', () => {
  const send = jest.fn()
  const update = UpdateCartDebounce<Change>(send, 700)
  update(cola(1))
  startSession()
  update(water(1))
  jest.runAllTimers()
  expect(send.mock.calls).toEqual([[water(1)]])
})

test('who leaves the app is not kept waiting', () => {
  const send = jest.fn()
  const update = UpdateCartDebounce<Change>(send, 700)
  update(cola(1))
  update.flush()
  expect(send).toHaveBeenCalledWith(cola(1))
  jest.runAllTimers()
  expect(send).toHaveBeenCalledTimes(1)
})

import type { CartDocument } from '@brenvo/api-client'
import { onlineManager, QueryObserver } from '@tanstack/react-query'
import { waitFor } from '@testing-library/react'
import { cartQueryKeyFactory } from '../keys'
import { queryClient } from '../queryClient'
import { shopService } from '../restClients'
import {
  cartQuery,
  fetchBusinessGetCartByBusinessUnitsWithProducts as fetchCart,
  readCartAgain,
  readCartNow,
} from './cartUpdates'

jest.mock('../../services/logging')

onlineManager.setEventListener(() => undefined)
onlineManager.setOnline(true)

const pair = { customerBusinessUnitUuid: 'bar', merchantBusinessUnitUuid: 'drinks' }
const key = cartQueryKeyFactory.cart('bar', 'drinks')
const cartOf = (id: string) => ({ data: { id }, included: [] }) as unknown as CartDocument
const service = jest.spyOn(shopService.cart, 'businessGetCartByBusinessUnitsWithProducts')

beforeEach(() => queryClient.clear())

test('the prices of the day that was chosen last are shown, whichever answer comes last', async () => {
  const answers = new Map<string | undefined, (cart: CartDocument) => void>()
  service.mockImplementation((_unit, _merchant, day) => new Promise(done => answers.set(day, done)) as never)
  const read = (deliveryDate: string) => fetchCart({ ...pair, deliveryDate }).catch(() => undefined)
  const moment = () => new Promise(resolve => setTimeout(resolve))

  void read('friday')
  await moment()
  const monday = read('monday')
  await moment()
  answers.get('monday')?.(cartOf('monday'))
  answers.get('friday')?.(cartOf('friday'))
  await monday
  expect(queryClient.getQueryData(key)).toEqual(cartOf('monday'))
})

test.each([fetchCart, readCartNow])(
  'a forced reading asks, also when the clock was set back: %p',
  async read => {
    queryClient.setQueryData(key, cartOf('old'), { updatedAt: Date.now() + 600_000 })
    service.mockResolvedValue(cartOf('new'))
    expect(await read(pair)).toEqual(cartOf('new'))
  },
)

test.each(['is on screen', 'comes on screen later'])(
  'a cart that %s is read again for its own day',
  async when => {
    service.mockImplementation((async (_unit: string, _merchant: string, day: string) =>
      cartOf(day)) as never)
    const screen = new QueryObserver(queryClient, {
      ...cartQuery({ ...pair, deliveryDate: 'friday' }),
      refetchOnMount: true,
    })
    const show = () => screen.subscribe(() => {})
    if (when === 'is on screen') show()
    await readCartAgain({ ...pair, deliveryDate: 'monday' })
    show()
    await waitFor(() => expect(queryClient.getQueryData(key)).toEqual(cartOf('friday')))
    screen.destroy()
  },
)

test('a reading that hangs fails after half a minute', async () => {
  jest.useFakeTimers()
  service.mockReturnValue(new Promise(() => {}) as never)
  readCartNow(pair).catch(() => undefined)
  await jest.advanceTimersByTimeAsync(30_000)
  expect(queryClient.getQueryState(key)).toMatchObject({ status: 'error', fetchStatus: 'idle' })
  jest.useRealTimers()
})

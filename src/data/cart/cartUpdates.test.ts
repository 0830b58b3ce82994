import type { CartDocument } from '@brenvo/api-client'
import { onlineManager } from '@tanstack/react-query'
import { cartQueryKeyFactory } from '../keys'
import { queryClient } from '../queryClient'
import { shopService } from '../restClients'
import { fetchBusinessGetCartByBusinessUnitsWithProducts as fetchCart } from './cartUpdates'

jest.mock('../../services/logging')

onlineManager.setEventListener(() => undefined)
onlineManager.setOnline(true)

test('the prices of the day that was chosen last are shown, whichever answer comes last', async () => {
  const answers = new Map<string | undefined, (cart: CartDocument) => void>()
  jest
    .spyOn(shopService.cart, 'businessGetCartByBusinessUnitsWithProducts')
    .mockImplementation((_unit, _merchant, day) => new Promise(done => answers.set(day, done)) as never)
  const pair = { customerBusinessUnitUuid: 'bar', merchantBusinessUnitUuid: 'drinks' }
  const cartOf = (id: string) => ({ data: { id }, included: [] }) as unknown as CartDocument
  const read = (deliveryDate: string) => fetchCart({ ...pair, deliveryDate }).catch(() => undefined)
  const moment = () => new Promise(resolve => setTimeout(resolve))

  void read('friday')
  await moment()
  const monday = read('monday')
  await moment()
  answers.get('monday')?.(cartOf('monday'))
  answers.get('friday')?.(cartOf('friday'))
  await monday
  expect(queryClient.getQueryData(cartQueryKeyFactory.cart('bar', 'drinks'))).toEqual(cartOf('monday'))
})

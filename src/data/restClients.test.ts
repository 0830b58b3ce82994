import { customerService, promotionService, shopService } from './restClients'

jest.mock('../services/logging')

const { businessGetUserProfileInfo, getChatToken } = customerService.user
const { businessGetCartByBusinessUnitsWithProducts: readCart } = shopService.cart

const request = jest.fn()
beforeEach(() => {
  globalThis.fetch = request.mockReset()
})
const answerWith = (status: number, text: string) =>
  request.mockResolvedValue({ status, ok: true, headers: new Headers(), text: async () => text })

test.each([
  [200, ''],
  [200, '{}'],
  [200, '{"data":null}'],
  [204, ''],
])(
  'a reading that is answered with %i and "%s" has failed, unless it needs no data',
  async (status, text) => {
    answerWith(status, text)
    const outcomeOf = (call: Promise<unknown>) => call.then(() => 'read', String)
    for (const call of [businessGetUserProfileInfo(), readCart('bar', 'drinks')])
      expect(await outcomeOf(call)).toBe('TypeError: The answer holds no data')
    for (const call of [
      getChatToken(),
      customerService.customerBusinessUnit.getCustomerBusinessUnitChat('bar'),
      promotionService.featureFlag.getFeatureFlags({ merchantUuid: 'drinks' }),
      promotionService.banner.getBannerList({} as never),
      customerService.customerParent.businessDeleteCustomerParent('drinks'),
    ])
      expect(await outcomeOf(call)).toBe('read')
  },
)

test('a reading ends with its time or its caller, and its connection with it', async () => {
  jest.useFakeTimers()
  request.mockReturnValue(new Promise(() => {}))
  const outcome = (call: Promise<unknown>) => call.catch(({ name, message }) => `${name}: ${message}`)
  const [silent, unwanted] = [businessGetUserProfileInfo(), readCart('bar', 'drinks')]
  const outcomes = Promise.all([silent, unwanted].map(outcome))
  await jest.advanceTimersByTimeAsync(0)
  unwanted.cancel()
  const openRequests = () => request.mock.calls.filter(([, { signal }]) => !signal.aborted).length
  expect(openRequests()).toBe(1)
  await jest.advanceTimersByTimeAsync(90_000)
  expect(openRequests()).toBe(0)
  expect(await outcomes).toEqual(['Error: No answer after 90000 ms', 'CancelError: Request aborted'])
})

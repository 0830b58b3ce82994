import { BannerEventTracker } from '.'

const view = {
  event: 'PROMOTION_BANNER_VIEW',
  screen: 'HOME',
  bannerPosition: 2,
  occurredAt: '2026-01-05T12:00:00.000Z',
}

function setUp(status = 204) {
  const fetch = jest.fn().mockResolvedValue({ ok: status < 300, status })
  global.fetch = fetch
  const tracker = new BannerEventTracker('https://events.example', 'JIX Mobile App')
  const lastRequest = () => {
    const [url, { headers, body }] = fetch.mock.lastCall
    return { url, authorization: headers.Authorization, body: JSON.parse(body) }
  }
  return { tracker, lastRequest }
}

test('an event says who saw which banner for which merchant', async () => {
  const { tracker, lastRequest } = setUp()
  tracker.setAuthToken('token')
  tracker.setClientConfiguration({
    version: '1.2.3',
    device: { osName: 'ios', osVersion: '26', deviceType: 'IOS' },
  })
  tracker.initializeUserInfo({ userId: 'usr-anna', language: 'de-DE' })
  tracker.initializeMerchantContext({
    activeMerchantId: 'mer',
    activeMerchantKey: 'key',
    activeBusinessUnitId: 'unit',
    activeChildCustomerId: 'child',
    activeParentCustomerId: 'biz',
    activeMerchantBusinessUnitId: 'mbu',
  })
  await tracker.sendEventToEventService({ ...view, extra: { bannerPosition: 7, bannerUuid: 'banner' } })
  expect(lastRequest()).toEqual({
    url: 'https://events.example',
    authorization: 'Bearer token',
    body: {
      event: 'PROMOTION_BANNER_VIEW',
      extra: { slotType: 'HOME', bannerPosition: 7, bannerUuid: 'banner' },
      clientType: 'JIX Mobile App',
      clientVersion: '1.2.3',
      device: { osName: 'ios', osVersion: '26', deviceType: 'IOS' },
      customerBusinessUuid: 'unit',
      merchantBusinessUnitUuid: 'mbu',
      merchantKey: 'key',
      merchantUuid: 'mer',
      parentCustomerUuid: 'biz',
      childCustomerUuid: 'child',
      userUuid: 'usr-anna',
      language: 'de-DE',
      occurredAt: view.occurredAt,
    },
  })
})

test('a reset forgets the token of a user without merchants too', async () => {
  const { tracker, lastRequest } = setUp()
  tracker.setAuthToken('token')
  tracker.initializeUserInfo({ userId: 'usr-anna', language: '' })
  tracker.reset()
  await tracker.sendEventToEventService(view)
  expect(lastRequest().authorization).toBe('Bearer ')
  expect(Object.keys(lastRequest().body).sort()).toEqual([
    'clientType',
    'device',
    'event',
    'extra',
    'occurredAt',
  ])
})

test('a refusal carries its status, so that an expired token is renewed', async () => {
  await expect(setUp(401).tracker.sendEventToEventService(view)).rejects.toMatchObject({ status: 401 })
})

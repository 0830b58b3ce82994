import { Analytics, type AnalyticsEvent } from '.'

function setUp() {
  const kept = new Map<string, string>()
  const storage = {
    getItem: (key: string) => kept.get(key),
    setItem: (key: string, value: string) => void kept.set(key, value),
  }
  const send = jest.fn<Promise<void>, [AnalyticsEvent, string]>().mockResolvedValue()
  const start = () => new Analytics({ mixpanel: { token: 'project', storage, send } }).instance
  return { start, send, sent: () => send.mock.calls.map(([event]) => event) }
}
const settled = () => new Promise(resolve => setTimeout(resolve))

test('events name the user, also after a restart, until he is forgotten, and carry the global properties', async () => {
  const { start, sent } = setUp()
  await start().identify('anna')
  const analytics = start()
  analytics.setGlobalProperties({ Client: 'App', 'uuid Customer': 'bistro' })
  analytics.setGlobalProperties({ 'uuid Customer': undefined })
  analytics.track('View Cart', { Price: 3 })
  await settled()
  expect(sent()[0]).toEqual({
    name: 'View Cart',
    properties: expect.objectContaining({
      userId: 'anna',
      Client: 'App',
      'uuid Customer': undefined,
      Price: 3,
    }),
  })

  analytics.reset()
  analytics.track('View Cart')
  await settled()
  expect(Object.keys(sent()[1]?.properties ?? {}).sort()).toEqual([
    'Client',
    'deviceId',
    'time',
    'uuid Customer',
  ])
  expect(sent()[1]?.properties.deviceId).not.toBe(sent()[0]?.properties.deviceId)
})

test('what happened offline follows in order, a refused event holds up nothing, and a reset drops the rest', async () => {
  const { start, send, sent } = setUp()
  const names = () => sent().map(event => event.name)
  const analytics = start()
  // as phones fail; browsers do it with a TypeError
  send.mockRejectedValueOnce(new Error('fetch failed: The Internet connection appears to be offline.'))
  analytics.track('offline')
  await settled()
  send
    .mockResolvedValueOnce()
    .mockRejectedValueOnce(Object.assign(new Error('answered 400'), { status: 400 }))
  analytics.track('refused')
  analytics.track('last')
  await settled()
  expect(names()).toEqual(['offline', 'offline', 'refused', 'last'])

  send.mockRejectedValueOnce(new TypeError('Network request failed'))
  analytics.track("old user's")
  await settled()
  analytics.reset()
  analytics.track("new user's")
  await settled()
  expect(names().slice(4)).toEqual(["old user's", "new user's"])
})

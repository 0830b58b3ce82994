import type { ChatEvent, ChatMessage } from '../../platform/chatService'
import { createChatClient } from './createChatClient'

jest.mock('../../services/logging')
jest.useFakeTimers()

const anna = { id: 'anna', name: 'Anna Sommer' }
const ben = { id: 'ben', name: 'Ben Winter' }
const merchant = { id: 'merchant', name: 'Funkelwald' }
const refusal = (status: number) => Object.assign(new Error('no'), { status })
const message = (id: string, user = merchant, minute = 0): ChatMessage => ({
  id,
  type: 'regular',
  user,
  created_at: new Date(minute * 60_000).toISOString(),
})
const arrival = (channel_id: string, news: ChatMessage): ChatEvent => ({
  type: 'message.new',
  channel_id,
  message: news,
})

/** A client whose calls all wait until the test answers them, by name. */
function start() {
  const calls: { name: string; resolve(answer: unknown): void; reject(error: unknown): void }[] = []
  const call = <Answer>(name: string, signal?: AbortSignal) =>
    new Promise<Answer>((resolve, reject) => {
      const waiting = { name, resolve, reject }
      calls.push(waiting)
      signal?.addEventListener('abort', () => {
        if (calls.includes(waiting)) calls.splice(calls.indexOf(waiting), 1)
        reject(new Error('broken off'))
      })
    })
  const service = {
    connect: ({ id }: typeof anna) => call(`connect ${id}`),
    disconnect: jest.fn(),
    forgetToken: jest.fn(),
    mark: () => call<number>('mark'),
    unreadCounts: () => call<never>('count'),
    messages: (unit: string) => call<never>(`open ${unit}`),
    markRead: (unit: string) => call(`read ${unit}`),
    news: (mark: number, signal: AbortSignal) => call<never>(`news ${mark}`, signal),
  }
  const client = createChatClient({ service, prepareChannel: async () => undefined })
  const waiting = async () => {
    await jest.advanceTimersByTimeAsync(0)
    return calls.map(({ name }) => name)
  }
  async function answer(name: string, outcome?: unknown) {
    const place = (await waiting()).indexOf(name)
    const [found] = place < 0 ? [] : calls.splice(place, 1)
    if (!found) throw new Error(`"${name}" isn't among ${await waiting()}`)
    if (outcome instanceof Error) found.reject(outcome)
    else found.resolve(outcome)
    await waiting()
  }
  async function letIn({ id }: typeof anna, counts: object = {}) {
    await answer(`connect ${id}`)
    await answer('mark', 1)
    await answer('count', counts)
  }
  const idsIn = (unit: string) => client.getState().channels[unit]?.map(({ id }) => id)
  return { client, service, waiting, answer, letIn, idsIn }
}

async function connected(counts?: object) {
  const app = start()
  void app.client.connectUser(anna)
  await app.letIn(anna, counts)
  return app
}

test('callers share one connect, which takes the mark for news before it counts', async () => {
  const { client, waiting, answer } = start()
  const both = Promise.all([client.connectUser(anna), client.connectUser(anna)])
  await answer('connect anna')
  expect(await waiting()).toEqual(['mark'])
  await answer('mark', 7)
  await answer('count', { bar: 2 })
  expect(await both).toEqual([true, true])
  expect(await client.connectUser(anna)).toBe(true)
  expect(await waiting()).toEqual(['news 7'])
})

test.each([0, 1, 2])(
  'who is replaced after %i steps of her connect leaves nothing to the next',
  async done => {
    const { client, service, waiting, answer, letIn } = start()
    const steps: [string, unknown][] = [
      ['connect anna', {}],
      ['mark', 9],
      ['count', { secret: 3 }],
    ]
    const first = client.connectUser(anna)
    for (const step of steps.slice(0, done)) await answer(...step)
    const second = client.connectUser(ben)
    expect(service.disconnect).toHaveBeenCalledTimes(1)
    for (const step of steps.slice(done, done + 1)) await answer(...step)
    expect(await first).toBe(false)
    expect(client.getState()).toMatchObject({ isConnected: false, hasFailed: false })

    await letIn(ben, { bar: 1 })
    expect(await second).toBe(true)
    expect(client.getState().unreadCountChannels).toEqual({ bar: 1 })
    expect(await waiting()).toEqual(['news 1'])
  },
)

test('a sign-out ends counts, news and what is still being opened, and nothing brings them back', async () => {
  const { client, waiting, answer } = await connected({ bar: 2 })
  void client.getChannel('bar')
  await waiting()
  client.disconnectUser()
  await answer('open bar', { unread: 2, messages: [message('1')] })
  await client.resume()
  expect(client.getState()).toEqual({
    isConnected: false,
    hasFailed: false,
    unreadCountChannels: {},
    channels: {},
  })
  expect(await waiting()).toEqual([])
})

test("news count others' messages in their channel; without a channel all are counted anew", async () => {
  const { client, service, answer } = await connected({ bar: 0, kitchen: 4 })
  const events = [
    arrival('bar', message('1')),
    arrival('bar', message('2', anna)),
    { ...arrival('garden', message('3')), type: 'notification.message_new' },
    { type: 'message.read', channel_id: 'kitchen' },
    { type: 'typing.start', channel_id: 'bar' },
    { type: 'connection.changed' },
  ]
  await answer('news 1', { next: 2, events })
  expect(client.getState().unreadCountChannels).toEqual({ bar: 1, garden: 1, kitchen: 0 })
  expect(service.forgetToken).toHaveBeenCalledTimes(1)

  await answer('news 2', { next: 3, events: [{ type: 'message.read' }] })
  await answer('count', { bar: 0 })
  expect(client.getState().unreadCountChannels).toEqual({ bar: 0, garden: 1, kitchen: 0 })
})

test('each message stands once and in its place, however answers and news overtake each other', async () => {
  const { client, answer, idsIn } = await connected()
  void client.getChannel('bar')
  await answer('news 1', { next: 2, events: [arrival('bar', message('1')), arrival('bar', message('2'))] })
  await answer('open bar', { unread: 1, messages: [message('1')] })
  const own = message('4', anna, 4)
  client.addMessage('bar', own)
  await answer('news 2', {
    next: 3,
    events: [arrival('bar', message('3', merchant, 3)), arrival('bar', own)],
  })
  expect(idsIn('bar')).toEqual(['1', '2', '3', '4'])
})

test.each([
  ['answer', { unread: 0, messages: [message('for the bar')] }],
  ['refusal', refusal(403)],
])("a late %s for the unit that was left doesn't touch the one that is open", async (_, outcome) => {
  const { client, answer, idsIn } = await connected()
  for (const unit of ['bar', 'kitchen']) {
    client.setActiveUnit(unit)
    void client.getChannel(unit)
  }
  await answer('open kitchen', { unread: 0, messages: [message('for the kitchen')] })
  await answer('open bar', outcome)
  expect(idsIn('kitchen')).toEqual(['for the kitchen'])
  expect(client.getState().hasFailed).toBe(false)
})

test("the active unit's refusal is a failure, also after a switch, until the next connect", async () => {
  const { client, answer } = await connected()
  client.setActiveUnit('bar')
  void client.getChannel('bar')
  await answer('open bar', refusal(403))
  client.setActiveUnit('kitchen')
  expect(client.getState().hasFailed).toBe(true)
  await client.connectUser(anna)
  expect(client.getState().hasFailed).toBe(false)
})

test('after a gap news are asked for from the same mark: after a pause, or at once when the line is back', async () => {
  const { client, waiting, answer } = await connected()
  await answer('news 1', new Error('broken'))
  expect(await waiting()).toEqual([])
  await jest.advanceTimersByTimeAsync(2000)
  await answer('news 1', refusal(503))
  await client.resume()
  expect(await waiting()).toEqual(['news 1'])

  await answer('news 1', refusal(401))
  expect(client.getState()).toMatchObject({ isConnected: false, hasFailed: true })
})

test('a line that returns while a connect is still failing connects again', async () => {
  const { client, answer, letIn } = start()
  void client.connectUser(anna)
  void client.resume()
  await answer('connect anna', new Error('no line'))
  await letIn(anna)
  expect(client.getState()).toMatchObject({ isConnected: true, hasFailed: false })
})

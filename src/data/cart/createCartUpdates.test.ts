import type { CartDocument, Product } from '@brenvo/api-client'
import { SyncFlags } from '../../services/monitoringQueue'
import { startSession } from '../../services/session'
import { type CartChange, type CartPair, showChange } from './cartDocument'
import { createCartUpdates } from './createCartUpdates'
import { RequestMapManager } from './requestMap'

jest.mock('../../services/logging')

const bar = { customerBusinessUnitUuid: 'bar', merchantBusinessUnitUuid: 'drinks' }
const kitchen = { ...bar, customerBusinessUnitUuid: 'kitchen' }
const emptyCart = (pair: CartPair): CartDocument => ({
  data: { id: `cart-${pair.customerBusinessUnitUuid}`, type: 'cart', attributes: pair as never },
  included: [],
})
const amountOf = (cart: CartDocument | undefined, directSku: string) =>
  cart?.included?.find(({ attributes }) => attributes.directSku === directSku)?.attributes.amount

const withTotal = (cart: CartDocument): CartDocument => {
  const availableProductsSum = cart.included?.reduce((sum, row) => sum + row.attributes.amount, 0) ?? 0
  return { ...cart, data: { ...cart.data, attributes: { ...cart.data.attributes, availableProductsSum } } }
}
const refusal = (status: number) => Object.assign(new Error('no'), { status })

/** What the service does with the next requests: an answer after a time, a refusal, or a broken line. */
type Reply = number | 'broken' | 'broken after 2 s' | 'silence'

/** An app with a service behind it. `stored` outlives it. */
function startApp(stored = new Map<string, CartChange>(), service = new Map<string, CartDocument>()) {
  const shown = new Map<string, CartDocument>()
  const app = {
    sent: [] as [at: number, unit: string, amount: string][],
    reads: 0,
    flags: [] as SyncFlags[],
    newItems: 0,
    refusals: 0,
    renewals: 0,
    isOnline: true,
    replies: [] as Reply[],
    /** How all readings are refused, if they are. */
    readingStatus: undefined as number | undefined,
    readingTime: 50,
    requests: new RequestMapManager(),
    stored,
    service,
  }
  const held = (pair: CartPair) => service.get(pair.customerBusinessUnitUuid) ?? emptyCart(pair)

  const updates = createCartUpdates({
    requests: app.requests,
    isOnline: () => app.isOnline,
    send(change) {
      app.sent.push([
        Date.now(),
        change.customerBusinessUnitUuid,
        `${change.directSku} ${change.attributes.amount}`,
      ])
      const reply = app.replies.shift() ?? 200
      let cancel = () => undefined as unknown
      const answer = new Promise<CartDocument | undefined>((resolve, reject) => {
        cancel = () => reject(new Error('Request aborted'))
        if (reply === 'broken') reject(new TypeError('Failed to fetch'))
        else if (reply === 'silence') return
        else if (typeof reply === 'string') setTimeout(reject, 2000, new TypeError('Failed to fetch'))
        else if (reply >= 400) setTimeout(() => reject(refusal(reply)), 50)
        else
          setTimeout(() => {
            service.set(change.customerBusinessUnitUuid, withTotal(showChange(held(change), change)))
            resolve(reply === 204 ? undefined : held(change))
          }, 50)
      })
      return Object.assign(answer, { cancel: () => void cancel() })
    },
    renewToken: () => app.renewals++,
    copies: {
      keep: (subject, change) => void stored.set(subject, change),
      forget: subject => void stored.delete(subject),
    },
    carts: {
      get: pair => shown.get(pair.customerBusinessUnitUuid),
      set: (pair, cart) => void shown.set(pair.customerBusinessUnitUuid, cart),
      readAgain: pair => read(pair),
    },
    onNewItem: () => app.newItems++,
    onRefused: () => app.refusals++,
  })

  async function read(pair: CartPair) {
    const cart = await updates.read(pair, async () => {
      app.reads++
      const answer = held(pair)
      await new Promise(resolve => setTimeout(resolve, app.readingTime))
      if (app.readingStatus) throw refusal(app.readingStatus)
      return answer
    })
    shown.set(pair.customerBusinessUnitUuid, cart)
  }
  for (const pair of [bar, kitchen]) shown.set(pair.customerBusinessUnitUuid, held(pair))

  return Object.assign(app, {
    updates,
    read,
    tap: (directSku: string, amount: number, pair = bar) =>
      updates.change(
        {
          ...pair,
          directSku,
          attributes: { amount },
          shouldAdd: amountOf(shown.get(pair.customerBusinessUnitUuid), directSku) === undefined,
          productToAdd: { directSku } as Product,
        },
        flag => app.flags.push(flag),
      ),
    setOnline(isOnline: boolean) {
      app.isOnline = isOnline
      updates.followLine()
    },
    shown: (directSku: string, pair = bar) => amountOf(shown.get(pair.customerBusinessUnitUuid), directSku),
    total: () => shown.get('bar')?.data.attributes.availableProductsSum,
    isSettled: (pair = bar) => app.requests.ofCart(pair).length === 0,
  })
}
type App = ReturnType<typeof startApp>

const pass = (time: number) => jest.advanceTimersByTimeAsync(time)
beforeEach(() => jest.useFakeTimers({ now: 0 }))
afterEach(() => jest.useRealTimers())

/** The line is back after a second. */
async function tapOffline({ tap, setOnline }: App) {
  setOnline(false)
  tap('cola', 1)
  await pass(1000)
  setOnline(true)
}

const { MATCH, NO_MATCH, ERROR } = SyncFlags
const cases: {
  name: string
  play: (app: App) => unknown
  sent: [at: number, what: string][]
  shown: number | undefined
  flags?: SyncFlags[]
  reads?: number
}[] = [
  {
    name: 'a burst is one request, 700 ms after the last tap',
    async play({ tap }) {
      tap('cola', 1)
      await pass(600)
      tap('cola', 2)
      await pass(600)
      tap('cola', 3)
    },
    sent: [[1900, 'cola 3']],
    shown: 3,
  },
  {
    name: 'a tap on another product sends the first at once; the last to settle tells',
    async play({ tap }) {
      tap('cola', 1)
      await pass(100)
      tap('water', 2)
    },
    sent: [
      [100, 'cola 1'],
      [800, 'water 2'],
    ],
    shown: 1,
  },
  {
    name: 'a newer amount calls off the request of an older one, which ends without a word',
    async play({ tap, replies }) {
      replies.push('silence', 'silence')
      for (const amount of [1, 2, 3]) {
        tap('cola', amount)
        await pass(1000)
      }
    },
    sent: [
      [700, 'cola 1'],
      [1700, 'cola 2'],
      [2700, 'cola 3'],
    ],
    shown: 3,
  },
  ...[401, 409, 502, 504].map(status => ({
    name: `${status} is repeated after 4 s`,
    play({ tap, replies }: App) {
      replies.push(status)
      tap('cola', 1)
    },
    sent: [
      [700, 'cola 1'],
      [4750, 'cola 1'],
    ] as [number, string][],
    shown: 1,
  })),
  {
    name: 'an older amount that waits to be repeated yields to a newer one',
    async play({ tap, replies }) {
      replies.push(409)
      tap('cola', 1)
      await pass(4000)
      tap('cola', 2)
    },
    sent: [
      [700, 'cola 1'],
      [4700, 'cola 2'],
    ],
    shown: 2,
  },
  {
    name: 'a cart that stays busy is read again without a word, and shows what the service holds',
    play({ tap, replies }) {
      replies.push(409, 409, 409, 409, 409, 409)
      tap('cola', 1)
    },
    sent: [0, 1, 2, 3, 4, 5].map(attempt => [700 + attempt * 4050, 'cola 1']),
    shown: undefined,
    flags: [],
    reads: 1,
  },
  ...[400, 403, 404, 422, 500, 503].map(status => ({
    name: `${status} is told at once, and the cart read again`,
    play({ tap, replies }: App) {
      replies.push(status)
      tap('cola', 1)
    },
    sent: [[700, 'cola 1']] as [number, string][],
    shown: undefined,
    flags: [ERROR],
    reads: 1,
  })),
  {
    name: 'a broken request is told when the line is up all the same',
    play({ tap, replies }) {
      replies.push('broken')
      tap('cola', 1)
    },
    sent: [[700, 'cola 1']],
    shown: undefined,
    flags: [ERROR],
    reads: 1,
  },
  {
    name: 'a request that the line broke goes out again when it is back',
    async play({ tap, replies, setOnline }) {
      replies.push('broken')
      tap('cola', 1)
      await pass(1200)
      setOnline(false)
      await pass(10_000)
      setOnline(true)
    },
    sent: [
      [700, 'cola 1'],
      [11_200, 'cola 1'],
    ],
    shown: 1,
  },
  {
    name: 'a request without an answer does not outlast the line',
    async play({ tap, replies, setOnline }) {
      replies.push('silence')
      tap('cola', 1)
      await pass(1000)
      setOnline(false)
      await pass(1000)
      setOnline(true)
    },
    sent: [
      [700, 'cola 1'],
      [2000, 'cola 1'],
    ],
    shown: 1,
  },
  {
    name: 'a request that hangs on a line that seems up is sent again, until somebody answers',
    async play({ tap, replies }) {
      replies.push('silence', 'broken')
      tap('cola', 1)
      await pass(30_000)
    },
    sent: [700, 32_700, 36_700].map(at => [at, 'cola 1']),
    shown: 1,
  },
  {
    name: 'a request that broke while the phone slept is sent again when it wakes',
    async play({ tap, replies }) {
      replies.push('broken after 2 s')
      tap('cola', 1)
      await pass(1700)
      jest.setSystemTime(3_600_000)
    },
    sent: [700, 3_603_000].map(at => [at, 'cola 1']),
    shown: 1,
  },
  {
    name: 'offline only the newest amount waits',
    async play({ tap, setOnline }) {
      setOnline(false)
      for (const amount of [1, 2, 5]) {
        tap('cola', amount)
        await pass(1000)
      }
      setOnline(true)
    },
    sent: [[3000, 'cola 5']],
    shown: 5,
  },
  {
    name: 'what had waited for the line is sent until somebody answers, ever more seldom',
    async play(app) {
      app.replies.push('broken', 503, 401, 502, 504, 'broken', 503)
      await tapOffline(app)
      await pass(120_000)
      expect(app.renewals).toBe(1)
    },
    sent: [1000, 3000, 7050, 15_100, 31_150, 61_200, 91_200, 121_250].map(at => [at, 'cola 1']),
    shown: 1,
  },
  {
    name: 'a tap on an amount that had waited is as patient',
    async play(app) {
      app.replies.push(503, 503)
      await tapOffline(app)
      await pass(100)
      app.tap('cola', 2)
    },
    sent: [
      [1000, 'cola 1'],
      [1800, 'cola 2'],
      [3850, 'cola 2'],
    ],
    shown: 2,
  },
  ...[
    { status: 422, times: [1000] },
    { status: 409, times: [0, 1, 2, 3, 4, 5].map(attempt => 1000 + attempt * 4050) },
  ].map(({ status, times }) => ({
    name: `${status} for what had waited is told`,
    play(app: App) {
      app.replies.push(...times.map(() => status))
      return tapOffline(app)
    },
    sent: times.map(at => [at, 'cola 1']) as [number, string][],
    shown: undefined,
    flags: [ERROR],
    reads: 1,
  })),
  {
    name: 'a line that keeps dropping uses up no tries of a busy cart',
    async play({ tap, replies, setOnline }) {
      replies.push(...Array(6).fill('broken'), 409)
      tap('cola', 1)
      for (let drops = 0; drops < 6; drops++) {
        await pass(1000)
        setOnline(false)
        setOnline(true)
      }
    },
    sent: [700, 1000, 2000, 3000, 4000, 5000, 6000, 10_050].map(at => [at, 'cola 1']),
    shown: 1,
  },
  {
    name: 'an answer without a cart has the cart read',
    play({ tap, replies }) {
      replies.push(204)
      tap('cola', 1)
    },
    sent: [[700, 'cola 1']],
    shown: 1,
    flags: [],
    reads: 1,
  },
  {
    name: 'a cart in which a colleague made crates of bottles is read again',
    async play({ tap, service }) {
      tap('water', 6)
      await pass(1000)
      const crates = { ...water, attributes: { amount: 6, salesUnit: 'crate' } }
      service.set('bar', showChange(service.get('bar') as CartDocument, crates))
      tap('cola', 1)
    },
    sent: [
      [700, 'water 6'],
      [1700, 'cola 1'],
    ],
    shown: 1,
    flags: [MATCH, NO_MATCH],
    reads: 1,
  },
  {
    name: 'a cart that was changed elsewhere is read again',
    play({ tap, service }) {
      service.set('bar', showChange(emptyCart(bar), { ...water, attributes: { amount: 7 } }))
      tap('cola', 1)
    },
    sent: [[700, 'cola 1']],
    shown: 1,
    flags: [NO_MATCH],
    reads: 1,
  },
  {
    name: 'a product that comes and goes leaves no row',
    async play({ tap }) {
      tap('cola', 1)
      await pass(2000)
      tap('cola', 0)
    },
    sent: [
      [700, 'cola 1'],
      [2700, 'cola 0'],
    ],
    shown: undefined,
    flags: [MATCH, MATCH],
  },
]
const water: CartChange = {
  ...bar,
  directSku: 'water',
  attributes: { amount: 1 },
  productToAdd: { directSku: 'water' } as Product,
}

test.each(cases)('$name', async ({ play, sent, shown, flags = [MATCH], reads = 0 }) => {
  const app = startApp()
  await play(app)
  await pass(30_000)
  expect(app.sent.map(([at, , what]) => [at, what])).toEqual(sent)
  expect([app.shown('cola'), amountOf(app.service.get('bar'), 'cola')]).toEqual([shown, shown])
  expect([app.flags, app.reads]).toEqual([flags, reads])
  expect([app.isSettled(), app.stored.size]).toEqual([true, 0])
})

test('the cart has not settled from the tap until it has been read again after a refusal', async () => {
  const app = startApp()
  app.replies.push(500)
  app.tap('cola', 1)
  expect([app.shown('cola'), app.isSettled(), app.isSettled(kitchen)]).toEqual([1, false, true])
  await pass(760)
  expect([app.flags, app.shown('cola'), app.isSettled()]).toEqual([[ERROR], 1, false])
  await pass(50)
  expect([app.shown('cola'), app.isSettled()]).toEqual([undefined, true])
})

describe('when the tries are used up and the cart cannot be read either', () => {
  async function playOutage(readingStatus: number) {
    const app = Object.assign(startApp(), { readingStatus })
    app.replies.push(502, 502, 502, 502, 502, 502)
    app.tap('cola', 12)
    await pass(120_000)
    expect([app.shown('cola'), app.isSettled(), app.sent.length]).toEqual([12, false, 6])
    app.readingStatus = undefined as never
    return app
  }

  test('nobody orders the amount on screen; the cart is asked for until it has come', async () => {
    const app = await playOutage(502)
    // nobody was told, so a restart must not lose it
    expect(app.stored.size).toBe(1)
    await pass(5000)
    expect([app.shown('cola'), app.isSettled(), app.stored.size]).toEqual([undefined, true, 0])
  })

  test('a forbidden cart is asked for once; any later reading settles it', async () => {
    const app = await playOutage(403)
    expect(app.reads).toBe(1)
    await Promise.all([app.read(bar), pass(50)])
    expect([app.shown('cola'), app.isSettled()]).toEqual([undefined, true])
  })
})

test('the same product in the carts of two units is two changes: sent, waiting offline, and after a restart', async () => {
  const app = startApp()
  app.setOnline(false)
  app.tap('cola', 1)
  app.tap('cola', 2, kitchen)
  await pass(2000)

  const next = startApp(app.stored)
  next.updates.restore([...app.stored.values()])
  expect([next.shown('cola'), next.shown('cola', kitchen)]).toEqual([1, 2])
  await pass(1000)
  expect(next.sent.map(([, unit, what]) => `${unit} ${what}`)).toEqual(['bar cola 1', 'kitchen cola 2'])
  expect([next.isSettled(), next.isSettled(kitchen), next.stored.size]).toEqual([true, true, 0])
})

test('an amount survives an app that dies right after the tap, and outlasts a service that is away', async () => {
  const app = startApp()
  app.tap('cola', 3)

  const next = startApp(new Map(app.stored), app.service)
  next.replies.push(503)
  next.updates.restore([...next.stored.values()])
  expect([next.shown('cola'), next.isSettled()]).toEqual([3, false])
  await pass(60)
  expect([next.stored.size, next.refusals]).toEqual([1, 0])
  next.tap('cola', 4)
  await pass(10_000)
  expect(next.sent.map(([, , what]) => what)).toEqual(['cola 3', 'cola 4'])
  expect(amountOf(next.service.get('bar'), 'cola')).toBe(4)
})

test.each<[string, (app: App) => unknown]>([
  ['waits to be repeated', app => app.replies.push(409)],
  ['is under way', app => app.replies.push('silence')],
  ['waits for the line', app => app.setOnline(false)],
])(
  'after a sign-out nothing of the last person is sent: not what %s, nor a fresh tap',
  async (_, prepare) => {
    const app = startApp()
    prepare(app)
    app.tap('cola', 1)
    await pass(800)
    app.tap('water', 1)
    const before = app.sent.length
    startSession()
    app.updates.clear()
    app.setOnline(true)
    await pass(30_000)
    expect([app.sent.length, app.flags, app.isSettled()]).toEqual([before, [], true])
  },
)

test('a reading never takes back what was tapped while it ran, sent already or not, nor its total', async () => {
  const app = Object.assign(startApp(), { readingTime: 5000 })
  const slow = app.read(bar)
  app.tap('cola', 9)
  await pass(9900)
  app.tap('water', 2)
  await pass(100)
  await slow
  expect([app.shown('cola'), app.shown('water'), app.total(), app.reads]).toEqual([9, 2, 9, 2])
  await pass(1000)
  expect([app.total(), app.isSettled()]).toEqual([11, true])
})

test('screens hear of a new product once, though the person taps on', async () => {
  const app = startApp()
  app.tap('cola', 1)
  await pass(300)
  app.tap('cola', 2)
  await pass(2000)
  app.tap('cola', 3)
  await pass(2000)
  expect(app.newItems).toBe(1)
})

test('a row at 0 stays until the person is done, so that the next one does not move under the finger', async () => {
  const app = startApp(undefined, new Map([['bar', showChange(emptyCart(bar), water)]]))
  app.tap('water', 0)
  expect(app.shown('water')).toBe(0)
  await pass(700)
  expect(app.shown('water')).toBeUndefined()
})

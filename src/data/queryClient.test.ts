import { onlineManager } from '@tanstack/react-query'
import { startSession } from '../services/session'
import { Synchronizer } from '../services/synchronizer'
import {
  creditBalanceMutationKeyFactory,
  customerKeyFactory,
  promotionKeyFactory,
  shoppingListMutationKeys,
  shoppingListQueryKeyFactory,
  userMutationKeyFactory,
} from './keys'
import { createQueryClient, statusOf } from './queryClient'
import { optionsOf, SessionOver } from './runChange'

jest.mock('../services/logging')

const client = createQueryClient()
// the tests say when the line is up
onlineManager.setEventListener(() => undefined)
const refusal = (status: number) => Object.assign(new Error('refused'), { status })
const refuse = (status: number) => jest.fn(() => Promise.reject(refusal(status)))

/** Bears to be sent twice. */
const lasting = { key: ['lasting'], survives: { statusWhenDone: 409 } }

let dispatched: string[]
beforeEach(() => {
  jest.useFakeTimers()
  onlineManager.setOnline(true)
  client.clear()
  dispatched = []
  Synchronizer.getInstance().clearAllListeners()
  Synchronizer.getInstance().addListener(({ current }) => dispatched.push(current.type))
})

const change = (options: object, variables?: unknown) => {
  const run = client
    .getMutationCache()
    .build(client, options)
    .execute(variables as never)
  run.catch(() => undefined)
  return run
}

test('an expired token is renewed five times at most, with growing pauses; nothing else is repeated', async () => {
  const times: number[] = []
  const start = Date.now()
  const queryFn = jest.fn(() => {
    times.push(Date.now() - start)
    return Promise.reject(refusal(401))
  })
  const reading = client.fetchQuery({ queryKey: ['x'], queryFn }).catch(error => error.status)
  await jest.advanceTimersByTimeAsync(60_000)
  expect(await reading).toBe(401)
  expect(times).toEqual([0, 1000, 2500, 4500, 7000, 10_000])
  expect(dispatched).toEqual(Array(5).fill('REFRESH_SESSION_TOKENS'))

  for (const status of [404, 409, 500, 503]) {
    const mutationFn = refuse(status)
    change({ mutationFn })
    await jest.advanceTimersByTimeAsync(60_000)
    expect(mutationFn).toHaveBeenCalledTimes(1)
  }
  expect(dispatched).toHaveLength(5)
})

test.each([
  ['query', customerKeyFactory.businessGetCustomerListWithMerchantConnections, false],
  ['query', promotionKeyFactory.getFeatureFlags('merchant'), false],
  ['query', promotionKeyFactory.getBannerList({ merchantBannerContext: undefined }), false],
  ['query', shoppingListQueryKeyFactory.getItems('list'), true],
  ['change', shoppingListMutationKeys.businessUpdateShoppingList, true],
  ['change', undefined, true],
  ['change', userMutationKeyFactory.businessSetUserProfileEmail, false],
  ['change', userMutationKeyFactory.businessSetUserProfilePassword, false],
  ['change', creditBalanceMutationKeyFactory.businessRequestPaymentCheckoutId, false],
])('a refused %s %j leads home: %s', async (kind, key, leadsHome) => {
  if (kind === 'query')
    client.fetchQuery({ queryKey: key ?? [], queryFn: refuse(403) }).catch(() => undefined)
  else change({ mutationKey: key, mutationFn: refuse(403) })
  await jest.advanceTimersByTimeAsync(0)
  expect(dispatched).toEqual(leadsHome ? ['RESET_TO_HOME'] : [])
})

test('a change that waits for its repetition ends with its session, and sends nothing more', async () => {
  const send = refuse(401)
  const run = change(optionsOf({ send }))
  await jest.advanceTimersByTimeAsync(500)
  startSession()
  await jest.advanceTimersByTimeAsync(60_000)
  await expect(run).rejects.toBeInstanceOf(SessionOver)
  expect(send).toHaveBeenCalledTimes(1)

  const answered = change(optionsOf({ send: () => new Promise(() => undefined) }))
  await jest.advanceTimersByTimeAsync(0)
  startSession()
  await expect(answered).rejects.toBeInstanceOf(SessionOver)
})

describe('when the line drops under a request', () => {
  const drop = async () => {
    setTimeout(() => onlineManager.setOnline(false), 400)
    throw new TypeError('Failed to fetch')
  }
  const comeBack = async () => {
    await jest.advanceTimersByTimeAsync(10_000)
    onlineManager.setOnline(true)
    void client.resumePausedMutations()
    await jest.advanceTimersByTimeAsync(10_000)
  }

  test('what bears it waits and is sent again; that it was done already is then a success', async () => {
    const send = jest.fn().mockImplementationOnce(drop).mockRejectedValue(refusal(409))
    const run = change(optionsOf({ send, ...lasting }), {})
    await comeBack()
    await expect(run).resolves.toBeUndefined()
    expect(send).toHaveBeenCalledTimes(2)
  })

  test('the same refusal of a first request is reported, and other changes are never repeated', async () => {
    const first = change(optionsOf({ send: refuse(409), ...lasting }), {})
    const send = jest.fn(drop)
    const order = change(optionsOf({ send }), {})
    await comeBack()
    await expect(first).rejects.toMatchObject({ status: 409 })
    await expect(order).rejects.toBeInstanceOf(TypeError)
    expect(send).toHaveBeenCalledTimes(1)
  })
})

test.each([
  ['is sent again if it bears that', lasting, 'done', 2, 1],
  ['fails if a person waits for it', {}, 'failed', 1, 1],
  ['gets more time if nobody may make it twice', { creates: true as const }, 'nothing', 1, 0],
])('a change whose request hangs %s', async (_, kind, outcome, tries, cancelled) => {
  const cancel = jest.fn()
  const send = refuse(409).mockReturnValueOnce(Object.assign(new Promise<never>(() => {}), { cancel }))
  let told = 'nothing'
  change(optionsOf({ send, ...kind }), {}).then(
    () => (told = 'done'),
    () => (told = 'failed'),
  )
  await jest.advanceTimersByTimeAsync(40_000)
  expect([told, send.mock.calls.length, cancel.mock.calls.length]).toEqual([outcome, tries, cancelled])
})

describe('a change that fails', () => {
  const touches = () => [['subject']]
  const readSubject = () => client.setQueryData(['subject'], 'known')
  const isOutdated = () => client.getQueryState(['subject'])?.isInvalidated

  test.each<[string, boolean, Error]>([
    ['without an answer', true, new TypeError('Failed to fetch')],
    ['at a gateway', true, refusal(504)],
    ['as its subject is gone', true, refusal(404)],
    ['as it is done already', true, refusal(409)],
    ['for what was typed', false, refusal(422)],
  ])('%s has its subject read anew: %s', async (_, isReadAnew, error) => {
    readSubject()
    const run = change(optionsOf({ send: () => Promise.reject(error), touches }))
    await expect(run).rejects.toBe(error)
    expect(isOutdated()).toBe(isReadAnew)
  })

  test.each([
    [504, true],
    [409, false],
  ])('with %i may yet be done by a slow service, and then shows: %s', async (status, isReadAgain) => {
    const run = change(optionsOf({ send: refuse(status), touches }))
    await expect(run).rejects.toMatchObject({ status })
    readSubject()
    await jest.advanceTimersByTimeAsync(30_000)
    expect(isOutdated()).toBe(isReadAgain)
  })

  test('has not failed if it turns out to be done', async () => {
    const findOut = jest.fn(async (subject: string) => (subject === 'new' ? 'done' : undefined))
    const options = optionsOf({ send: refuse(409), findOut })
    await expect(change(options, 'new')).resolves.toBe('done')
    await expect(change(options, 'old')).rejects.toMatchObject({ status: 409 })
  })

  test('leaves the next person alone', async () => {
    readSubject()
    const run = change(optionsOf({ send: () => new Promise(() => {}), touches }))
    await jest.advanceTimersByTimeAsync(0)
    startSession()
    await expect(run).rejects.toBeInstanceOf(SessionOver)
    expect(isOutdated()).toBe(false)
  })
})

describe('a change that survives', () => {
  const failing = (...errors: unknown[]) =>
    jest.fn(async () => {
      if (errors.length > 0) throw errors.shift()
    })
  const broken = new TypeError('Failed to fetch')

  test.each<[string, boolean, unknown[], string | number, number]>([
    [
      'had waited: is sent until somebody answers',
      true,
      [broken, 503, 502, 504, broken, 503, 401],
      'done',
      8,
    ],
    ['had waited: ends with a refusal', true, [503, 500], 500, 2],
    ['had waited: is done if a lost answer may have said so', true, [504, 409], 'done', 2],
    ['had waited: is not done by a service that was away', true, [503, 409], 409, 2],
    ['is watched: fails at once', false, [503], 503, 1],
  ])('and %s', async (_, waits, replies, outcome, tries) => {
    const send = failing(...replies.map(reply => (typeof reply === 'number' ? refusal(reply) : reply)))
    onlineManager.setOnline(!waits)
    const run = change(optionsOf({ send, ...lasting }), {})
    await jest.advanceTimersByTimeAsync(1000)
    onlineManager.setOnline(true)
    void client.resumePausedMutations()
    await jest.advanceTimersByTimeAsync(200_000)
    expect(await run.then(() => 'done', statusOf)).toBe(outcome)
    expect(send).toHaveBeenCalledTimes(tries)
    expect(dispatched).toEqual(replies.includes(401) ? ['REFRESH_SESSION_TOKENS'] : [])
  })
})

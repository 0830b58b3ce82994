import { gql, type TypedDocumentNode } from '@apollo/client'
import { logError } from '../services/logging'
import { startSession } from '../services/session'
import { refreshSessionTokens } from '../services/signIn'
import { KeyChainService, keysInMemory } from '../services/tokenStorage'
import { askGraphql, codesOf, isNoLine } from './askGraphql'
import { cache, mergePaginatedResults } from './graphqlCache'
import { graphqlClientRef } from './graphqlClient'
import { persistence } from './persistence'

jest.mock('../services/logging')
jest.mock('../services/signIn', () => ({ registerSignOutStep: jest.fn(), refreshSessionTokens: jest.fn() }))
jest.mock('../services/config', () => ({
  ...jest.requireActual('../services/config'),
  awsApiKey: 'key',
  awsAppsyncGraphqlendpoint: 'https://graphql.example',
}))

type Answer = { status?: number; data?: object | null; errors?: object[] }
let answers: Answer[]
let sent: { headers: Record<string, string>; body: unknown }[]
const keys = () => sent.map(({ headers }) => headers.authorization ?? headers['x-api-key'])

beforeEach(() => {
  jest.clearAllMocks()
  keysInMemory.set(KeyChainService.IdToken, 'old')
  jest.mocked(refreshSessionTokens).mockResolvedValue('new')
  sent = []
  answers = [{ data: { me: 'anna' } }]
  global.fetch = jest.fn(async (_url, { headers, body }) => {
    sent.push({ headers, body })
    const { status = 200, ...answer } = (answers.length > 1 ? answers.shift() : answers[0]) as Answer
    const text = JSON.stringify(answer)
    return { status, ok: status < 300, headers: new Headers(), text: async () => text }
  }) as jest.Mock
})

const ask = (variables?: Record<string, unknown>) =>
  graphqlClientRef.current
    .query({ query: gql`query Me($input: Input) { me(input: $input) }`, variables, fetchPolicy: 'no-cache' })
    .then(({ data }) => data)

test('whoever is signed in shows the token as it is, anybody else the app’s key', async () => {
  await ask()
  keysInMemory.delete(KeyChainService.IdToken)
  await ask()
  expect(keys()).toEqual(['old', 'key'])
  expect(sent[1]?.headers).not.toHaveProperty('authorization')
})

test.each<[string, Answer]>([
  ['by the status', { status: 401, errors: [] }],
  ['by a message beside a bad status', { status: 400, errors: [{ message: 'Token has expired.' }] }],
  ['by its type, after an ordinary fault', { errors: [{ message: 'odd' }, { errorType: 'Forbidden' }] }],
  ['by a code', { errors: [{ extensions: { code: 'UNAUTHENTICATED' } }] }],
])('an operation refused %s goes out once more with the renewed token', async (_, refusal) => {
  answers = [refusal, { data: { me: 'anna' } }]
  expect(await ask()).toEqual({ me: 'anna' })
  expect(keys()).toEqual(['old', 'new'])

  answers = [refusal]
  await expect(ask()).rejects.toBeDefined()
  expect(keys()).toHaveLength(4)
})

test.each([
  ['has none', () => keysInMemory.delete(KeyChainService.IdToken), () => {}],
  ['has signed out since', () => {}, startSession],
])('a refusal renews no tokens of somebody who %s', async (_, before, meanwhile) => {
  before()
  const answer = jest.mocked(fetch).getMockImplementation() as typeof fetch
  jest.mocked(fetch).mockImplementation((...request) => {
    meanwhile()
    return answer(...request)
  })
  answers = [{ status: 401 }]
  await expect(ask()).rejects.toBeDefined()
  expect(refreshSessionTokens).not.toHaveBeenCalled()
  expect(sent).toHaveLength(1)
})

describe('an operation that answers with codes', () => {
  type Part = { errors?: string[] | null; id?: string }
  const mutation: TypedDocumentNode<{ customer: { reset: Part } | null }, { password: string }> = gql`
    mutation Reset($password: String!) { customer { reset(password: $password) { errors id } } }
  `
  const reset = () => askGraphql(mutation, { password: 'Sonne123!' }, ({ customer }) => customer?.reset)
  const answerOf = (part: Part) => ({ data: { customer: { reset: part } } })

  test.each([[[]], [null]])('gives its data when they are %p', async errors => {
    answers = [answerOf({ errors, id: 'anna' })]
    expect(await reset()).toMatchObject({ id: 'anna' })
  })

  test.each<[string, Answer | undefined, string[], boolean]>([
    ['codes beside data', answerOf({ errors: ['A', 'B'], id: 'anna' }), ['A', 'B'], false],
    ['no customer', { data: { customer: null } }, [], false],
    ['faults', { errors: [{ message: 'odd' }] }, [], false],
    ['a refused request', { status: 400 }, [], false],
    ['a gateway that gave up', { status: 504 }, [], true],
    ['a broken line', undefined, [], true],
  ])('fails with %s', async (_, answer, codes, noLine) => {
    if (answer) answers = [answer]
    else jest.mocked(fetch).mockRejectedValue(new TypeError('Failed to fetch'))
    const failure = await reset().then(
      () => 'no failure',
      error => [codesOf(error), isNoLine(error)],
    )
    expect(failure).toEqual([codes, noLine])
  })
})

test('a question is sent though the same one is still unanswered', async () => {
  const document: TypedDocumentNode<{ me: string }> = gql`query Me { me }`
  const askMe = () => askGraphql(document, {}, answer => answer)
  await Promise.all([askMe(), askMe()])
  expect(sent).toHaveLength(2)
})

test('a question fails when it is answered with nothing, or not at all', async () => {
  answers = [{ data: null }]
  await expect(ask()).rejects.toThrow('The answer holds no data')

  jest.useFakeTimers()
  jest.mocked(fetch).mockReturnValue(new Promise(() => {}))
  const unanswered = ask().catch(error => error)
  await jest.advanceTimersByTimeAsync(90_000)
  expect(isNoLine(await unanswered)).toBe(true)
  expect(jest.mocked(fetch).mock.lastCall?.[1]?.signal?.aborted).toBe(true)
  jest.useRealTimers()
})

test('other faults are told to the monitoring and to the caller, and not repeated', async () => {
  answers = [{ errors: [{ message: 'Not Authorized' }] }]
  await expect(ask()).rejects.toThrow('Not Authorized')
  expect(logError).toHaveBeenCalledWith('GraphqlError -> Not Authorized')
  expect(sent).toHaveLength(1)
})

test('files follow their operation in a form, also when it is repeated', async () => {
  answers = [{ status: 401 }, { data: { me: 'anna' } }]
  await ask({ input: { name: 'x', files: [new Blob(['a']), new Blob(['b'])] } })
  for (const { body, headers } of sent) {
    const form = body as FormData
    expect(JSON.parse(form.get('operations') as string).variables).toEqual({
      input: { name: 'x', files: [null, null] },
    })
    expect(JSON.parse(form.get('map') as string)).toEqual({
      0: ['variables.input.files.0'],
      1: ['variables.input.files.1'],
    })
    expect(form.get('1')).toBeInstanceOf(Blob)
    expect(headers).not.toHaveProperty('content-type')
  }
  expect(keys()).toEqual(['old', 'new'])
})

test('pages land where they belong; a first page of a customer’s orders begins anew', () => {
  expect(mergePaginatedResults(['a', 'b'], ['c'], 3)).toEqual(['a', 'b', undefined, 'c'])

  const read = (field: string, __typename: string) => {
    const query = gql`query Orders($page: Page) { ${field}(id: 1) { __typename id orders(pageRequest: $page) { data } } }`
    const write = (offset: number, data: string[]) => {
      const orders = { __typename: 'Orders', data }
      cache.writeQuery({
        query,
        variables: { page: { offset } },
        data: { [field]: { __typename, id: 1, orders } },
      })
    }
    write(0, ['a', 'b'])
    write(2, ['c'])
    write(0, [])
    write(0, ['x'])
    const stored = cache.extract()[`${__typename}:1`] as { orders: { data: string[] } }
    return stored.orders.data
  }
  expect(read('customer', 'Customer')).toEqual(['x'])
  expect(read('customerBusinessUnit', 'CustomerBusinessUnit')).toEqual(['x', 'b', 'c'])
})

test('what was read comes back with the person who read it, and with nobody else', () => {
  const query = gql`query Name { name }`
  const restart = (user: string) => {
    cache.save()
    persistence.close()
    persistence.open(user)
    cache.load()
    return cache.readQuery({ query })
  }
  restart('anna')
  cache.writeQuery({ query, data: { name: 'Anna' } })
  expect(restart('anna')).toEqual({ name: 'Anna' })
  expect(restart('ben')).toBeNull()
  expect(restart('anna')).toBeNull()
})

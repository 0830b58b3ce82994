import { secrets } from '../platform/keychain'
import { DefaultStoreHelper } from './atoms'
import { currentSession } from './session'
import { appSignOut, handleLogin, refreshSessionTokens, registerSignOutStep } from './signIn'
import { authAtom, loginAtom } from './signInState'
import { Storage } from './storage'
import { ActionTypes, Synchronizer } from './synchronizer'
import { KeyChainService, tokenInMemory } from './tokenStorage'

jest.mock('./logging')
jest.mock('./eventAnalytics', () => ({
  ...jest.requireActual('./eventAnalytics'),
  Analytics: { logEvent: jest.fn() },
}))

const { defaultStoreGetter: read, defaultStoreSetter: write } = DefaultStoreHelper

/** The identity service: answers by operation, the real client asks it. */
type Answer = object | { refusal: string } | Promise<object>
let answers: Record<string, (sent: { AuthParameters?: { USERNAME: string } }) => Answer>
let calls: string[]
const down = () => {
  throw new TypeError('Failed to fetch')
}

const coded = (value: object) => btoa(JSON.stringify(value))
function token(user: string, seconds: number, name = 'first') {
  const now = Math.floor(Date.now() / 1000)
  return `${coded({})}.${coded({ sub: user, name, origin_jti: 'x', iat: now, exp: now + seconds })}.x`
}
const tokens = (user: string, seconds = 3600, name?: string) => ({
  AuthenticationResult: {
    AccessToken: token(user, seconds, name),
    IdToken: token(user, seconds, name),
    RefreshToken: `refresh-${user}`,
  },
})

beforeEach(async () => {
  jest.useFakeTimers({ advanceTimers: true })
  calls = []
  answers = {
    InitiateAuth: ({ AuthParameters }) => tokens(AuthParameters?.USERNAME ?? ''),
    RevokeToken: () => ({}),
  }
  global.fetch = jest.fn(async (_url, { headers, body }) => {
    const operation = headers['x-amz-target'].split('.').pop()
    calls.push(operation)
    const answer = await answers[operation]?.(JSON.parse(body))
    const refusal = answer && 'refusal' in answer ? answer.refusal : undefined
    const sent = refusal ? { __type: refusal, message: 'no' } : answer
    return { status: refusal ? 400 : 200, headers: new Map(), json: async () => sent, text: async () => '' }
  }) as jest.Mock
  await appSignOut()
  calls = []
})

const logIn = async (email = 'anna@example.com', contextEmail = email) => {
  const isDone = await handleLogin({ email, contextEmail, password: 'Sonne123!' })
  if (isDone) await write(loginAtom)
  return isDone
}
const signedInAs = () => {
  const { authenticationState, idToken } = read(authAtom)
  return authenticationState === 'AUTHENTICATED'
    ? JSON.parse(atob(idToken?.split('.')[1] ?? '')).sub
    : undefined
}

const selection = ['ACTIVE_BUSINESS_ID', 'ACTIVE_MERCHANT_CONNECTION_ID', 'ACTIVE_BUSINESS_UNIT_ID']

test('a sign-in survives a restart, and keeps the shop of the same person only', async () => {
  for (const key of selection) Storage.setItem(key, 'old')
  expect(await logIn()).toBe(true)
  expect(signedInAs()).toBe('anna@example.com')
  expect(selection.map(Storage.getItem)).toEqual(['old', 'old', 'old'])
  expect(await secrets.get(KeyChainService.IdToken)).toBe(read(authAtom).idToken)

  await logIn('ben@example.com', 'anna@example.com')
  expect(signedInAs()).toBe('ben@example.com')
  expect(selection.map(Storage.getItem)).toEqual([undefined, undefined, undefined])
})

test.each([
  'NotAuthorizedException',
  // the client resolves these two as if all were well
  'UserNotConfirmedException',
  'PasswordResetRequiredException',
])('%s is no sign-in', async refusal => {
  Storage.setItem('ACTIVE_BUSINESS_ID', 'old')
  answers.InitiateAuth = () => ({ refusal })
  expect(await logIn('ben@example.com', 'anna@example.com')).toBe(false)
  expect(Storage.getItem('ACTIVE_BUSINESS_ID')).toBe('old')
})

test('a sign-in without an answer ends after half a minute, and a late one signs nobody in', async () => {
  let answerLate = (_answer: object) => {}
  answers.InitiateAuth = () => new Promise(resolve => (answerLate = resolve))
  const outcome = jest.fn()
  void logIn().then(outcome)
  await jest.advanceTimersByTimeAsync(20_000)
  expect(outcome).not.toHaveBeenCalled()
  await jest.advanceTimersByTimeAsync(11_000)
  expect(outcome).toHaveBeenCalledWith(false)

  answerLate(tokens('anna@example.com'))
  await jest.advanceTimersByTimeAsync(1000)
  await write(loginAtom)
  expect(signedInAs()).toBeUndefined()
  expect(await secrets.list()).toEqual([])
})

test('two taps are one sign-in', async () => {
  const taps = await Promise.all([logIn(), logIn()])
  expect(taps).toEqual([false, true])
  expect(signedInAs()).toBe('anna@example.com')
})

test('a broken keychain costs the next start, not this one', async () => {
  const broken = async () => Promise.reject(new Error('keychain'))
  const operations = (['get', 'set', 'remove', 'list'] as const).map(name =>
    jest.spyOn(secrets, name).mockImplementation(broken),
  )
  expect(await logIn()).toBe(true)
  expect(signedInAs()).toBe('anna@example.com')
  expect(await refreshSessionTokens()).toBe(read(authAtom).idToken)
  for (const operation of operations) operation.mockRestore()
})

describe('renewing the tokens', () => {
  /** Then the token has run out, and the client asks for a new one. */
  const logInTwoHoursAgo = async () => {
    await logIn()
    jest.setSystemTime(Date.now() + 7_200_000)
  }

  test('everybody who needs a new token shares one call', async () => {
    await logInTwoHoursAgo()
    answers.GetTokensFromRefreshToken = () => tokens('anna@example.com', 3600, 'second')
    const [first, second] = await Promise.all([refreshSessionTokens(), refreshSessionTokens()])
    expect(first).toContain(coded({ sub: 'anna@example.com', name: 'second' }).slice(0, 30))
    expect(second).toBe(first)
    expect(read(authAtom).idToken).toBe(first)
    expect(await secrets.get(KeyChainService.IdToken)).toBe(first)
    expect(calls.filter(call => call === 'GetTokensFromRefreshToken')).toHaveLength(1)
  })

  test.each([
    ['without a connection', down],
    ['while the service has a fault', () => ({ refusal: 'InternalErrorException' })],
  ])('%s the session stays, with the token that is there', async (_case, answer) => {
    await logInTwoHoursAgo()
    answers.GetTokensFromRefreshToken = answer
    expect(await refreshSessionTokens()).toBe(read(authAtom).idToken)
    expect(signedInAs()).toBe('anna@example.com')
  })

  test('a refused token that is good by the clock of the phone is renewed all the same, once', async () => {
    await logIn()
    const renewals = () => calls.filter(call => call === 'GetTokensFromRefreshToken').length
    answers.GetTokensFromRefreshToken = () => tokens('anna@example.com', 3600, `renewal ${renewals()}`)
    // the renewed one runs out as well
    for (const count of [1, 2]) {
      const refused = read(authAtom).idToken
      await jest.advanceTimersByTimeAsync(60_000)
      const renewed = await refreshSessionTokens()
      expect(renewed).not.toBe(refused)
      // other requests were out with the old one
      expect([await refreshSessionTokens(), renewals()]).toEqual([renewed, count])
    }
  })

  test('a refusal signs out', async () => {
    await logInTwoHoursAgo()
    answers.GetTokensFromRefreshToken = () => ({ refusal: 'NotAuthorizedException' })
    expect(await refreshSessionTokens()).toBeUndefined()
    expect(signedInAs()).toBeUndefined()
    expect(await secrets.list()).toEqual([])
  })

  test('what the last user still waits for reaches neither the next one nor his tokens', async () => {
    const late: Record<string, (answer: object) => void> = {}
    for (const outcome of ['answer', 'refusal']) {
      await logInTwoHoursAgo()
      answers.GetTokensFromRefreshToken = () => new Promise(resolve => (late[outcome] = resolve))
      const renewal = refreshSessionTokens()
      while (!late[outcome]) await new Promise(resolve => setTimeout(resolve))
      await appSignOut()

      await logIn('ben@example.com')
      expect(await refreshSessionTokens()).toBe(read(authAtom).idToken)
      late[outcome]?.(
        outcome === 'refusal' ? { refusal: 'NotAuthorizedException' } : tokens('anna@example.com'),
      )
      expect(await renewal).toBeUndefined()
      expect(signedInAs()).toBe('ben@example.com')
      expect(await secrets.get(KeyChainService.IdToken)).toBe(read(authAtom).idToken)
    }
  })
})

describe('signing out', () => {
  test('runs every step, whatever fails, and leaves no token', async () => {
    await logIn()
    const dispatch = Synchronizer.getInstance().addListener(({ current }) => {
      if (current.type === ActionTypes.LOG_OUT) throw new Error('listener')
    })
    currentSession().onEnd(() => {
      throw new Error('ending')
    })
    const last = jest.fn()
    currentSession().onEnd(last)
    registerSignOutStep('throws', () => {
      throw new Error('step')
    })
    registerSignOutStep('rejects', async () => Promise.reject(new Error('step')))
    registerSignOutStep('last', last)
    answers.RevokeToken = down

    await Promise.all([appSignOut(), appSignOut()])
    dispatch()

    expect(last).toHaveBeenCalledTimes(2)
    expect(signedInAs()).toBeUndefined()
    expect(tokenInMemory(KeyChainService.IdToken)).toBeUndefined()
    expect(await secrets.list()).toEqual([])
  })

  test('nobody reads the old token from a keychain that takes its time', async () => {
    await logIn()
    const { remove } = secrets
    const slowly = jest.spyOn(secrets, 'remove').mockImplementation(async service => {
      await new Promise(resolve => setTimeout(resolve, 20))
      await remove(service)
    })
    const signOut = appSignOut()
    // a request that was refused meanwhile
    expect(await refreshSessionTokens()).toBeUndefined()
    expect(read(authAtom).idToken).toBeUndefined()
    await signOut
    slowly.mockRestore()
  })

  test('is over before the next sign-in begins, and does not wait for ever', async () => {
    await logIn()
    calls = []
    registerSignOutStep('hangs', () => new Promise(() => undefined))
    const signOut = appSignOut()
    const next = handleLogin({ email: 'ben@example.com', contextEmail: '', password: 'x' })
    await jest.advanceTimersByTimeAsync(4000)
    expect(calls).not.toContain('InitiateAuth')
    await jest.advanceTimersByTimeAsync(2000)
    await signOut
    expect(await next).toBe(true)
    expect(await secrets.get(KeyChainService.IdToken)).toBeDefined()
    registerSignOutStep('hangs', () => undefined)
  })
})

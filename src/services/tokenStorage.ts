import type { KeyValueStorageInterface } from 'aws-amplify/utils'
import { configureIdentity } from '../platform/identity'
import { secrets } from '../platform/keychain'
import { amplifyClientId, amplifyUserPool, identityEndpoint } from './config'
import { logError } from './logging'

const AUTH_TOKEN_STORAGE_PREFIX = 'AuthTokenStorage_'

export const KeyChainService = {
  AccessToken: 'AuthTokenStorage_WenderlokAccessToken',
  RefreshToken: 'AuthTokenStorage_WenderlokRefreshToken',
  IdToken: 'JdjrOitstFrewilr_GjlbkvtexStFyhcg',
} as const

const tokenServices: readonly string[] = Object.values(KeyChainService)
const isOurs = (service: string) =>
  service.startsWith(AUTH_TOKEN_STORAGE_PREFIX) || tokenServices.includes(service)

/** Whatever user a key names, the three tokens have one entry each: the device holds those of one user. */
function getNormalizedKeychainKey(key: string): string {
  if (key.includes('accessToken')) return KeyChainService.AccessToken
  if (key.includes('refreshToken')) return KeyChainService.RefreshToken
  if (key.includes('idToken')) return KeyChainService.IdToken
  return AUTH_TOKEN_STORAGE_PREFIX + key
}

/** By keychain service. Replaced at sign-out, so look it up anew for every read. */
export let keysInMemory = new Map<string, string>()

export const tokenInMemory = (service: string): string | undefined => keysInMemory.get(service)

// One goes after the other: a late write must not follow the removal of all, nor a read come before its end.
let lastChange: Promise<unknown> = Promise.resolve()
function inTurn<Result>(run: () => Promise<Result>): Promise<Result> {
  const turn = lastChange.then(run)
  lastChange = turn.catch(() => undefined)
  return turn
}

/** The identity token of whoever is signed in, as it was last renewed. A keychain that is being emptied has none. */
export async function readIdToken(): Promise<string | undefined> {
  const { IdToken } = KeyChainService
  return tokenInMemory(IdToken) || (await inTurn(() => secrets.get(IdToken))) || undefined
}

async function getAllKeysFromKeychain() {
  const entries: { key: string; value: string }[] = []
  for (const key of (await secrets.list()).filter(isOurs))
    entries.push({ key, value: (await secrets.get(key)) ?? '' })
  return entries
}

/** Removes every entry of ours. One that cannot be removed is logged and does not keep the others. */
export function resetKeychain(): Promise<void> {
  return inTurn(async () => {
    const services = (await secrets.list()).filter(isOurs)
    const removals = services.map(service =>
      secrets.remove(service).catch(error => logError(`Error in resetKeychain —> ${error}`)),
    )
    await Promise.all(removals)
  })
}

/**
 * Where the identity client keeps its tokens: in memory, and behind it in the keychain. Each storage lives as long
 * as its map. A client that is still at work after the sign-out writes into a map that nobody reads any more.
 */
function createAuthTokenStorage(memory: Map<string, string>): KeyValueStorageInterface {
  const change = (run: () => Promise<void>) =>
    inTurn(async () => {
      if (memory === keysInMemory) await run()
    }).catch(() => undefined)

  return {
    async setItem(key, value) {
      const service = getNormalizedKeychainKey(key)
      memory.set(service, value)
      await change(() => secrets.set(service, value))
    },
    getItem: async key => memory.get(getNormalizedKeychainKey(key)) || null,
    async removeItem(key) {
      const service = getNormalizedKeychainKey(key)
      memory.delete(service)
      await change(() => secrets.remove(service))
    },
    async clear() {
      clearKeysInMemory()
      await resetKeychain()
    },
  }
}

export let authTokenStorage = createAuthTokenStorage(keysInMemory)

function openIdentityClient() {
  const pool = { id: amplifyUserPool ?? '', clientId: amplifyClientId ?? '', endpoint: identityEndpoint }
  configureIdentity(pool, authTokenStorage)
}

export function clearKeysInMemory() {
  keysInMemory = new Map()
  authTokenStorage = createAuthTokenStorage(keysInMemory)
  openIdentityClient()
}

/** The tokens of the last run of the app. Nothing waits for them: readers look into the keychain themselves. */
async function copyKeychainToMemory() {
  const memory = keysInMemory
  try {
    for (const { key, value } of await getAllKeysFromKeychain()) if (!memory.has(key)) memory.set(key, value)
  } catch (error) {
    logError(`Error in AuthTokenStorage.sync —> ${error}`)
  }
}

openIdentityClient()
copyKeychainToMemory()

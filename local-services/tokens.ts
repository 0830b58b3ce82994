import type { Store } from './records.ts'

const coded = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url')
const decoded = (text: string) => JSON.parse(Buffer.from(text, 'base64url').toString()) as unknown

/** Access and id token in one; nothing is remembered, so it outlives a restart. */
export function createToken(store: Store, user: string) {
  const issued = Math.floor(Date.now() / 1000)
  const payload = {
    sub: user,
    email: store.users[user]?.email,
    'cognito:username': user,
    origin_jti: crypto.randomUUID(),
    iat: issued,
    exp: issued + store.settings.tokenSeconds,
  }
  return `${coded({ alg: 'none', typ: 'JWT' })}.${coded(payload)}.local`
}

/** The user whom the token names, if it still counts. */
export function tokenUser(store: Store, token: string | undefined) {
  try {
    const { sub, exp } = decoded(token?.split('.')[1] ?? '') as { sub: string; exp: number }
    return exp * 1000 > Date.now() && Object.hasOwn(store.users, sub) ? sub : undefined
  } catch {
    return undefined
  }
}

export const createRefreshToken = (user: string) => coded({ user, id: crypto.randomUUID() })

export function refreshTokenUser(token: string) {
  try {
    return (decoded(token) as { user?: string }).user
  } catch {
    return undefined
  }
}

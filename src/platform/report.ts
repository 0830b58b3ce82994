import { withTimeLimit } from './withTimeLimit'

/** Reports go out one after the other: one that is never answered would hold up all. */
const PATIENCE = 10_000
const SECRET_FIELD = /password|token|authorization|secret|^body$/i
/**
 * The token of a mailed link, which opens an account to whoever has it. Texts quote it in many ways: a mail program has
 * mangled the link or wrapped it in another, once or several times, or an error tells what it could not read.
 */
const LINK_TOKEN = /((?:verification|teamMemberInvitation)Token)(?:(?:[^\w\s&]|&#?\w+;)\s*)+[^&"\s]*/gi

function withoutSecrets(field: string, value: unknown) {
  if (SECRET_FIELD.test(field)) return undefined
  if (typeof value === 'string') return value.replace(LINK_TOKEN, '$1')
  return value instanceof Error ? { name: value.name, message: value.message } : value
}

/**
 * Tells a hosted service (monitoring, analytics, push) about something, under the key that it gave this app.
 * Passwords, tokens and request bodies stay on the device, whatever a caller puts into the record.
 * Fails when nobody answers, and with a `status` when the service refuses; without an address it does nothing.
 */
export async function report(url: string | undefined, record: object, key?: string): Promise<void> {
  if (!url) return
  const headers: Record<string, string> = { 'Content-Type': 'application/json' }
  if (key) headers.Authorization = `Bearer ${key}`
  const body = JSON.stringify(record, withoutSecrets)
  // Most reports are about a tap, which the screen answers first.
  await new Promise(resolve => setTimeout(resolve))
  const { ok, status } = await withTimeLimit(PATIENCE, signal =>
    fetch(url, { method: 'POST', headers, body, signal }),
  )
  if (!ok) throw Object.assign(new Error(`${url} answered ${status}`), { status })
}

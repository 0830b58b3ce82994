import type { Store } from './records.ts'

/** One copy of the data: test workers each have their own. */
export type World = {
  store: Store
  /** The services' clock in ms: real time plus the offset that a test may set. */
  now(): number
  /** Runs later on the real clock; dropped when the copy is reset. */
  after(ms: number, run: () => void): void
  /** The link that a mail would have carried; tests read it back. */
  mail(email: string, kind: string, parameters: Record<string, string>): void
  /** Posts into a unit's chat channel, by default as the merchant. */
  say(unit: string, message: { text?: string; type?: 'regular' | 'system'; attachments?: unknown[] }): void
  /** Wakes the calls that wait for news. */
  ring(): void
  /** Resolves once `ready` holds, after 25 s at the latest. */
  until(ready: () => boolean): Promise<void>
  /** Things a service remembers beside the store (checkouts, revoked tokens …), by name, gone with a reset. */
  memory<T>(name: string, create: () => T): T
}

export type Call = {
  world: World
  method: string
  /** Named pieces of the path, decoded. */
  params: Record<string, string>
  /** Decoded; names that end in [] hold lists. */
  query: Record<string, string | string[]>
  /** Parsed JSON; for multipart {fields, files}. */
  body: unknown
  headers: Record<string, string>
  /** Signed-in user; empty on routes that need no sign-in. */
  user: string
  /** Own address as the caller wrote it: "http://127.0.0.1:4010". */
  origin: string
  /** Whether the caller has hung up. */
  gone(): boolean
}
/** Texts in `body` that begin with "/pictures/" become absolute addresses on the way out. */
export type Answer = { status?: number; body?: unknown; headers?: Record<string, string> }

export type Route = {
  method: 'GET' | 'POST' | 'PATCH' | 'PUT' | 'DELETE'
  /** ":name" takes one segment: "/shop/orders/:id". */
  path: string
  /** Open routes need no sign-in. */
  open?: true
  handle(call: Call): Answer | Promise<Answer>
}

export const route = (method: Route['method'], path: string, handle: Route['handle']): Route => ({
  method,
  path,
  handle,
})
/** For calls before sign-in, and those that check their own token. */
export const openRoute = (...given: Parameters<typeof route>): Route => ({ ...route(...given), open: true })

/** Ends a call with a JSON:API error answer. */
export class Refusal extends Error {
  readonly errors: {
    status: string
    code?: string
    title?: string
    detail: string
    source?: object
    meta?: object
  }[]
  readonly status: number
  constructor(status: number, detail: string, more: { code?: string; pointer?: string; meta?: object } = {}) {
    super(detail)
    this.status = status
    const { pointer, ...rest } = more
    this.errors = [{ status: String(status), detail, ...rest, ...(pointer && { source: { pointer } }) }]
  }
}

/** The attributes of a JSON:API body. */
export function attributes<T>(call: Call): T {
  const body = call.body as { data?: { attributes?: T } } | undefined
  if (!body?.data?.attributes) throw new Refusal(400, 'attributes missing')
  return body.data.attributes
}

export const done = (): Answer => ({ status: 204 })
export const answer = (data: unknown, more: object = {}): Answer => ({ body: { data, ...more } })

/** A JSON:API record of an answer. */
export const record = (type: string, id: string, attributes: object) => ({ id, type, attributes })

import { pathFits } from './requests.ts'
import type { World } from './service.ts'

/** How a test wants one of the next requests to be served. */
export type Script = {
  method?: string
  /** Without query; "*" is one segment, "**" any rest. */
  path: string
  query?: Record<string, string>
  /** GraphQL operationName or identity operation. */
  operation?: string
  /** Without it the ordinary answer is given. */
  status?: number
  body?: unknown
  headers?: Record<string, string>
  /** ms before the answer. */
  delay?: number
  /** Waits until it is released. */
  hang?: true
  /** The connection is cut without an answer. */
  drop?: true
  /** The ordinary work is done on arrival; only the answer is held back. */
  early?: true
  /** How often it serves; 0: until deleted. */
  times?: number
}
export type PostedScript = Script & { id: string; used: number }

export type Logged = {
  id: number
  time: number
  method: string
  path: string
  query: Record<string, string | string[]>
  operation?: string
  headers: Record<string, string>
  body: unknown
  /** null while unanswered, 0 when the connection was cut. */
  status: number | null
  /** The client left before the answer. */
  aborted: boolean
}

type Desk = {
  scripts: PostedScript[]
  log: Logged[]
  /** Hanging requests, each with what lets it go on. */
  held: Set<{ script: string; request: number; release: () => void }>
  count: number
}

export const deskOf = (world: World): Desk =>
  world.memory('desk', () => ({ scripts: [], log: [], held: new Set(), count: 0 }))

export function takeScript({ scripts }: Desk, request: Logged) {
  const script = scripts.find(
    ({ method, path, query = {}, operation, times = 1, used }) =>
      (times === 0 || used < times) &&
      (!method || method.toUpperCase() === request.method) &&
      pathFits(path, request.path) &&
      (!operation || operation === request.operation) &&
      Object.entries(query).every(([name, value]) => String(request.query[name]) === String(value)),
  )
  if (script) script.used++
  return script
}

import { postMessage, prepareChannels } from './chat.ts'
import type { World } from './service.ts'
import { createStore } from './world.ts'

const LONGEST_WAIT = 25_000

/** A copy of the data with the requests that it has yet to answer. */
export type Copy = World & {
  /** Cuts one unanswered request each. */
  open: Set<() => void>
  end(): void
}

type Link = { time: number; email: string; kind: string; url: string }
/** The links of all mails, newest first. */
export const linksOf = (world: World) => world.memory<Link[]>('links', () => [])

/** A link as our mails carry it. */
export const linkTo = (kind: string, parameters: Record<string, string> = {}) =>
  `https://links.example/${kind}?${new URLSearchParams(parameters)}`

const copies = new Map<string, Copy>()

export function worldNamed(name: string): Copy {
  let copy = copies.get(name)
  if (!copy) {
    copy = createCopy()
    copies.set(name, copy)
  }
  return copy
}

export function resetWorld(name: string) {
  copies.get(name)?.end()
  copies.delete(name)
}

function createCopy(): Copy {
  const store = createStore(Date.now())
  const timers = new Set<NodeJS.Timeout>()
  const waiting = new Set<() => void>()
  const remembered = new Map<string, unknown>()
  let ended = false

  const copy: Copy = {
    store,
    open: new Set(),
    now: () => Date.now() + store.settings.clockOffset,
    after(ms, run) {
      if (ended) return
      const timer = setTimeout(() => {
        timers.delete(timer)
        run()
      }, ms)
      timers.add(timer.unref())
    },
    ring() {
      for (const check of [...waiting]) check()
    },
    until: ready =>
      new Promise(resolve => {
        const finish = () => {
          clearTimeout(timer)
          waiting.delete(check)
          resolve()
        }
        const check = () => {
          if (ended || ready()) finish()
        }
        const timer = setTimeout(finish, LONGEST_WAIT).unref()
        waiting.add(check)
        check()
      }),
    memory<T>(name: string, create: () => T) {
      if (!remembered.has(name)) remembered.set(name, create())
      return remembered.get(name) as T
    },
    mail(email, kind, parameters) {
      linksOf(copy).unshift({ time: copy.now(), email, kind, url: linkTo(kind, parameters) })
    },
    say: (unit, message) => postMessage(copy, unit, message),
    end() {
      ended = true
      for (const timer of timers) clearTimeout(timer)
      for (const cut of copy.open) cut()
      copy.ring()
    },
  }
  prepareChannels(copy)
  return copy
}

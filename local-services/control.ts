import { changeConnection, postMessage, userNamed } from './chat.ts'
import { changeDevice, openLink } from './device.ts'
import { pathFits } from './requests.ts'
import { deskOf, type Script } from './scripts.ts'
import { type Answer, done } from './service.ts'
import { linksOf, resetWorld, worldNamed } from './worlds.ts'

type Request = {
  worldName: string
  method: string
  path: string
  query: Record<string, string | string[]>
  body: unknown
}
type Controls = Record<string, (request: Request, rest: string[]) => Answer>

type ChatOrder = Omit<Message, 'user'> & {
  unit?: string
  user?: string | Message['user']
  event?: 'connection.changed'
}
type Message = Parameters<typeof postMessage>[2]

const controls: Controls = {
  'POST reset'({ worldName }) {
    resetWorld(worldName)
    return done()
  },

  'POST scripts'({ worldName, body }) {
    const { scripts } = deskOf(worldNamed(worldName))
    const added = [body as Script | Script[]]
      .flat()
      .map(script => ({ ...script, id: crypto.randomUUID(), used: 0 }))
    scripts.push(...added)
    return { body: { ids: added.map(({ id }) => id) } }
  },
  'GET scripts': ({ worldName }) => ({ body: { scripts: deskOf(worldNamed(worldName)).scripts } }),
  'DELETE scripts'({ worldName }, [id]) {
    const desk = deskOf(worldNamed(worldName))
    desk.scripts = id ? desk.scripts.filter(script => script.id !== id) : []
    return done()
  },
  'POST release'({ worldName, body }) {
    const id = (body as { id?: string | number } | null)?.id
    const { held } = deskOf(worldNamed(worldName))
    const released = [...held].filter(
      ({ script, request }) => id === undefined || id === script || id === request,
    )
    for (const entry of released) {
      held.delete(entry)
      entry.release()
    }
    return { body: { released: released.length } }
  },

  'GET requests'({ worldName, query: { method, path, operation, after = 0 } }) {
    const requests = deskOf(worldNamed(worldName)).log.filter(
      logged =>
        logged.id > Number(after) &&
        (!method || logged.method === String(method).toUpperCase()) &&
        (!path || pathFits(String(path), logged.path)) &&
        (!operation || logged.operation === operation),
    )
    return { body: { requests } }
  },
  'DELETE requests'({ worldName }) {
    deskOf(worldNamed(worldName)).log = []
    return done()
  },

  'GET data'({ worldName }, names) {
    let found: unknown = worldNamed(worldName).store
    for (const name of names) found = (found as Record<string, unknown> | undefined)?.[name]
    return found === undefined ? { status: 404, body: {} } : { body: found }
  },
  'PATCH data'({ worldName, body }) {
    merge(worldNamed(worldName).store, body as Record<string, unknown>)
    return done()
  },

  'POST chat'({ worldName, body }) {
    const world = worldNamed(worldName)
    const { event, unit = '', user, ...message } = body as ChatOrder
    if (event) {
      changeConnection(world)
      return done()
    }
    const author = typeof user === 'string' ? userNamed(world, user) : user
    return { body: { message: postMessage(world, unit, { ...message, ...(author && { user: author }) }) } }
  },
  'POST device'({ worldName, body }) {
    const { link, ...change } = body as { online?: boolean; notifications?: 'granted'; link?: string }
    const world = worldNamed(worldName)
    changeDevice(world, change)
    if (link) openLink(world, link)
    if (change.online === false) for (const cut of [...world.open]) cut()
    return done()
  },
  'GET links'({ worldName, query: { email } }) {
    const links = linksOf(worldNamed(worldName)).filter(link => !email || link.email === email)
    return { body: { links } }
  },
}

/** What tests steer the services with; it needs no sign-in and is never logged. */
export function answerControl(request: Request): Answer {
  const [, , name = '', ...rest] = request.path.split('/').map(decodeURIComponent)
  const control = controls[`${request.method} ${name}`]
  return control?.(request, rest) ?? { status: 404, body: {} }
}

/** Objects merge, null removes, everything else replaces. What every object inherits from is no data. */
function merge(target: Record<string, unknown>, patch: Record<string, unknown>) {
  for (const [name, value] of Object.entries(patch)) {
    if (name === '__proto__') continue
    if (value === null) delete target[name]
    else if (!isObject(value)) target[name] = value
    else {
      if (!isObject(target[name])) target[name] = {}
      merge(target[name] as Record<string, unknown>, value)
    }
  }
}

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import { answerControl } from './control.ts'
import { deviceOf } from './device.ts'
import { readBody, readQuery } from './requests.ts'
import { findRoute } from './routes.ts'
import { deskOf, type Logged, type PostedScript, takeScript } from './scripts.ts'
import { type Answer, type Call, Refusal } from './service.ts'
import { tokenUser } from './tokens.ts'
import { type Copy, worldNamed } from './worlds.ts'

/** Calls that wait for news; they are not logged. */
const waitingCalls = ['/device', '/chat/events']

export const createServices = () =>
  createServer({ keepAliveTimeout: 120_000 }, (request, response) => {
    serve(request, response).catch(error => {
      // a client that leaves in the middle of its own request is no fault of ours
      if (response.destroyed) return
      console.error(`${request.method} ${request.url}`, error)
      send(response, { status: 500, body: String(error) })
    })
  })

async function serve(request: IncomingMessage, response: ServerResponse) {
  const time = Date.now()
  const { method = 'GET', headers } = request
  allowEveryPage(headers, response)
  if (method === 'OPTIONS') return send(response, { status: 204 })

  const [address = '', search = ''] = (request.url ?? '').split('?')
  const path = address.replace(/(.)\/$/, '$1')
  const query = readQuery(search)
  const body = await readBody(request)
  const worldName = String(headers['x-world'] ?? 'default')
  if (path.startsWith('/control/')) {
    if (!isThisComputer(request.socket.remoteAddress)) return send(response, { status: 403 })
    return send(response, answerControl({ worldName, method, path, query, body }))
  }

  const world = worldNamed(worldName)
  const desk = deskOf(world)
  const logged: Logged = {
    id: ++desk.count,
    time,
    method,
    path,
    query,
    operation: operationOf(headers, body),
    headers: Object.fromEntries(Object.entries(headers).map(([name, value]) => [name, String(value)])),
    body: withoutContents(body),
    status: null,
    aborted: false,
  }
  if (!(method === 'GET' && waitingCalls.includes(path))) desk.log.push(logged)

  const cut = () => {
    logged.status = 0
    hangUp(response)
  }
  const finish = (answer: Answer) => {
    logged.status = answer.status ?? 200
    world.open.delete(cut)
    send(response, answer, call.origin)
  }
  const gone = () => response.destroyed || logged.status === 0
  const call: Call = {
    world,
    method,
    params: {},
    query,
    body,
    headers: logged.headers,
    user: '',
    origin: `http://${headers.host}`,
    gone,
  }
  response.on('close', () => {
    world.open.delete(cut)
    if (logged.status === null) logged.aborted = true
  })

  if (path !== '/device') {
    if (!deviceOf(world).online) return cut()
    world.open.add(cut)
  }
  const script = takeScript(desk, logged)
  const early = script?.early && (await work(path, call))
  if (script) await pause(world, script, response, logged.id)
  if (gone()) return
  if (script?.drop) return cut()
  if (script?.status) return finish({ status: script.status, body: script.body, headers: script.headers })
  finish(early || (await work(path, call)))
}

/** Phones reach the services over the network. The controls tell every password that was typed, so they stay here. */
const isThisComputer = (address = '') => /^(::1$|(::ffff:)?127\.)/.test(address)

function allowEveryPage(headers: IncomingMessage['headers'], response: ServerResponse) {
  response.setHeader('access-control-allow-origin', headers.origin ?? '*')
  response.setHeader('access-control-allow-headers', headers['access-control-request-headers'] ?? '*')
  response.setHeader('access-control-allow-methods', 'GET, POST, PATCH, PUT, DELETE')
  response.setHeader('access-control-max-age', '600')
  response.setHeader('vary', 'origin, access-control-request-headers')
}

/**
 * Not a bare close: on a connection that served before, browsers take that for an idle timeout and quietly send the
 * request again. What is no HTTP they report as a broken connection, once.
 */
const hangUp = ({ socket }: ServerResponse) => socket?.end('no answer\r\n\r\n', () => socket.destroy())

/** Resolves when the answer may go out, or can't any more. */
function pause(world: Copy, { id, delay, hang }: PostedScript, response: ServerResponse, request: number) {
  if (!delay && !hang) return
  return new Promise<void>(resolve => {
    response.on('close', resolve)
    if (!hang) return setTimeout(resolve, delay)
    const { held } = deskOf(world)
    const entry = { script: id, request, release: resolve }
    held.add(entry)
    response.on('close', () => held.delete(entry))
  })
}

async function work(path: string, call: Call): Promise<Answer> {
  try {
    const { route, params } = findRoute(call.method, path)
    const user = tokenUser(call.world.store, call.headers.authorization?.match(/^Bearer (.+)$/)?.[1])
    if (!user && !route.open) throw new Refusal(401, 'Unauthorized')
    return await route.handle({ ...call, params, user: user ?? '' })
  } catch (error) {
    if (error instanceof Refusal) return { status: error.status, body: { errors: error.errors } }
    console.error(`${call.method} ${path}`, error)
    return { status: 500, body: { errors: [{ status: '500', detail: String(error) }] } }
  }
}

function send(response: ServerResponse, { status = 200, body, headers }: Answer, origin = '') {
  const isText = typeof body === 'string' || body instanceof Uint8Array
  const type = isText ? 'text/plain; charset=utf-8' : 'application/json'
  response.writeHead(status, { ...(body !== undefined && { 'content-type': type }), ...headers })
  response.end(
    isText || body === undefined ? body : JSON.stringify(body, (_, value) => absolute(value, origin)),
  )
}

const absolute = (value: unknown, origin: string) =>
  typeof value === 'string' && value.startsWith('/pictures/') ? origin + value : value

function operationOf(headers: IncomingMessage['headers'], body: unknown) {
  const target = headers['x-amz-target']
  if (target) return String(target).split('.').pop()
  return (body as { operationName?: string } | null)?.operationName
}

/** The log names the files of an upload, but doesn't keep them. */
function withoutContents(body: unknown) {
  const files = (body as { files?: { content?: unknown }[] } | null)?.files
  if (!Array.isArray(files)) return body
  return { ...(body as object), files: files.map(({ content, ...file }) => file) }
}

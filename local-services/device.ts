import type { Answer, Route, World } from './service.ts'

type Device = {
  /** Grows with every change, over all copies and resets, so that no page takes a new state for its old one. */
  version: number
  online: boolean
  notifications: 'undetermined' | 'granted' | 'denied'
  links: string[]
}
let changes = 0

export const deviceOf = (world: World): Device =>
  world.memory('device', () => ({
    version: ++changes,
    online: true,
    notifications: 'undetermined',
    links: [],
  }))

export function changeDevice(world: World, change: Partial<Pick<Device, 'online' | 'notifications'>>) {
  Object.assign(deviceOf(world), change, { version: ++changes })
  world.ring()
}

export function openLink(world: World, link: string) {
  deviceOf(world).links.push(link)
  changeDevice(world, {})
}

const done = (): Answer => ({ status: 204 })

export const routes: Route[] = [
  {
    method: 'GET',
    path: '/device',
    open: true,
    async handle({ world, query, gone }) {
      const device = deviceOf(world)
      const seen = Number(query.after)
      if (query.after !== undefined) await world.until(() => gone() || device.version !== seen)
      // a link is handed out once, and not to a page that has left
      return { body: { ...device, links: gone() ? [] : device.links.splice(0) } }
    },
  },
  {
    method: 'GET',
    path: '/remote-config',
    open: true,
    handle: ({ world }) => ({ body: world.store.remoteConfig }),
  },
  { method: 'GET', path: '/updates', open: true, handle: ({ world }) => ({ body: world.store.update }) },
  {
    method: 'POST',
    path: '/push',
    open: true,
    handle({ world, body }) {
      const asked = (body as { action?: string } | null)?.action === 'request'
      if (asked && deviceOf(world).notifications === 'undetermined')
        changeDevice(world, { notifications: 'granted' })
      return done()
    },
  },
  // tests read these in the request log
  { method: 'POST', path: '/monitoring', open: true, handle: done },
  { method: 'POST', path: '/analytics/product', open: true, handle: done },
  { method: 'POST', path: '/analytics/events', open: true, handle: done },
]

import { done, openRoute, type Route, route, type World } from './service.ts'

type Device = {
  /** Grows with every change, over all copies, resets and restarts, so that no page takes a new state for its old one. */
  version: number
  online: boolean
  notifications: 'undetermined' | 'granted' | 'denied'
  links: string[]
}
let changes = Date.now()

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

export const routes: Route[] = [
  openRoute('GET', '/device', async ({ world, query, gone }) => {
    const device = deviceOf(world)
    const seen = Number(query.after)
    if (query.after !== undefined) await world.until(() => gone() || device.version !== seen)
    // a link is handed out once, and not to a page that has left
    return { body: { ...device, links: gone() ? [] : device.links.splice(0) } }
  }),
  openRoute('GET', '/remote-config', ({ world }) => ({ body: world.store.remoteConfig })),
  openRoute('GET', '/updates', ({ world }) => ({ body: world.store.update })),
  openRoute('GET', '/texts/:project/:version/:locale/:app', ({ world, params: { locale = '' } }) => ({
    body: world.store.texts[locale] ?? {},
  })),
  openRoute('POST', '/push', ({ world, body }) => {
    const asked = (body as { action?: string } | null)?.action === 'request'
    if (asked && deviceOf(world).notifications === 'undetermined') {
      changeDevice(world, { notifications: 'granted' })
    }
    return done()
  }),
  // what the app reports is read back from the request log
  openRoute('POST', '/monitoring', done),
  openRoute('POST', '/analytics/product', done),
  openRoute('POST', '/analytics/events', done),
  route('POST', '/events', done),
]

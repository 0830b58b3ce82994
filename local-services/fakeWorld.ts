import type { World } from './service.ts'
import { createStore } from './world.ts'

/** A world for unit tests: its clock stands until a test lets time pass. */
export function createFakeWorld(start = '2026-03-12T10:00:00Z') {
  let now = Date.parse(start)
  const timers: { at: number; run: () => void }[] = []
  const remembered = new Map<string, unknown>()
  const said: { unit: string; attachments?: unknown[] }[] = []
  const world: World = {
    store: createStore(now),
    now: () => now,
    after: (ms, run) => timers.push({ at: now + ms, run }),
    say: (unit, { attachments }) => said.push({ unit, attachments }),
    memory<T>(name: string, create: () => T) {
      if (!remembered.has(name)) remembered.set(name, create())
      return remembered.get(name) as T
    },
    mail() {},
    ring() {},
    until: () => Promise.resolve(),
  }
  const pass = (seconds: number) => {
    const end = now + seconds * 1000
    const next = () => timers.sort((a, b) => a.at - b.at).findIndex(({ at }) => at <= end)
    for (let at = next(); at >= 0; at = next()) {
      const [timer] = timers.splice(at, 1)
      now = timer?.at ?? now
      timer?.run()
    }
    now = end
  }
  return { world, said, pass }
}

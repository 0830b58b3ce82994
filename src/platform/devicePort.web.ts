import { createListeners } from '@brenvo/toolbox'
import { setting } from './settings'

// In the browser the local services play the phone: its connection, its permission for notifications, and the
// links that are opened on it. One waiting call serves everybody who follows them.

export type DeviceState = { online: boolean; notifications: 'undetermined' | 'granted' | 'denied' }
type Answer = DeviceState & { version: number; links: string[] }

const url = setting('DEVICE_URL')
const PAUSE_AFTER_FAILURE = 1000

const stateListeners = createListeners<DeviceState>()
const linkListeners = createListeners<string>()
let state: DeviceState = { online: true, notifications: 'undetermined' }
let firstLink: string | undefined
/** Opened while nobody listened. */
let missedLinks: string[] = []

let version: number | undefined
let call: AbortController | undefined
let firstAnswer: Promise<void> | undefined
let isFollowing = false

/** The state after the first answer, or the usual one when the services don't answer. */
export async function readDevice(): Promise<DeviceState> {
  await start()
  return state
}

/** Reports each change. */
export function watchDevice(listener: (state: DeviceState) => void): () => void {
  start()
  return stateListeners.subscribe(listener)
}

/** The link that opened the app, if one did. */
export async function readFirstLink(): Promise<string | undefined> {
  await start()
  return firstLink
}

/** Reports each link that is opened while the app runs. */
export function watchLinks(listener: (link: string) => void): () => void {
  start()
  for (const link of missedLinks) listener(link)
  missedLinks = []
  return linkListeners.subscribe(listener)
}

/** Begins to follow the device, once. Ends with the first answer, or with the first failure to get one. */
function start(): Promise<void> {
  firstAnswer ??= ask().then(() => {
    document.addEventListener('visibilitychange', () => (document.hidden ? call?.abort() : follow()))
    follow()
  })
  return firstAnswer
}

/** Asks again and again while the page is seen; each answer comes when there is news. */
async function follow() {
  if (isFollowing || !url) return
  isFollowing = true
  while (!document.hidden) {
    if (!(await ask())) await new Promise(resolve => setTimeout(resolve, PAUSE_AFTER_FAILURE))
  }
  isFollowing = false
}

async function ask(): Promise<boolean> {
  if (!url) return false
  call = new AbortController()
  try {
    const address = version === undefined ? url : `${url}?after=${version}`
    const response = await fetch(address, { signal: call.signal })
    take(await response.json())
    return true
  } catch {
    return false
  }
}

function take({ links, ...news }: Answer) {
  if (version === undefined) firstLink = links.shift()
  version = news.version
  state = news
  stateListeners.tell(state)
  if (linkListeners.isEmpty()) missedLinks.push(...links)
  for (const link of links) linkListeners.tell(link)
}

import { createListeners } from '@brenvo/toolbox'
import { formatDate } from './formatDate'

const MINUTE = 60000
const followers = createListeners()
let timer: ReturnType<typeof setTimeout>

function waitForNextMinute() {
  timer = setTimeout(
    () => {
      waitForNextMinute()
      followers.tell()
    },
    MINUTE - (Date.now() % MINUTE),
  )
}

/** Calls whenever the clock shows a new minute, until the function that it gives is called. One timer serves all. */
export function everyMinute(follower: () => void): () => void {
  if (followers.isEmpty()) waitForNextMinute()
  const leave = followers.subscribe(follower)
  return () => {
    leave()
    if (followers.isEmpty()) clearTimeout(timer)
  }
}

/** The same for each new date: at midnight, or when a device wakes up on another day. */
export function everyDay(follower: () => void): () => void {
  let day = formatDate()
  return everyMinute(() => {
    if (day === formatDate()) return
    day = formatDate()
    follower()
  })
}

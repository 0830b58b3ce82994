import { createListeners } from '@brenvo/toolbox'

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

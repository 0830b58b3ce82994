const MINUTE = 60000
const followers = new Set<() => void>()
let timer: ReturnType<typeof setTimeout>

function waitForNextMinute() {
  timer = setTimeout(
    () => {
      waitForNextMinute()
      for (const follower of followers) follower()
    },
    MINUTE - (Date.now() % MINUTE),
  )
}

/** Calls whenever the clock shows a new minute, until the function that it gives is called. One timer serves all. */
export function everyMinute(follower: () => void): () => void {
  if (followers.size === 0) waitForNextMinute()
  followers.add(follower)
  return () => {
    followers.delete(follower)
    if (followers.size === 0) clearTimeout(timer)
  }
}

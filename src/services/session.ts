import { logError } from './logging'

export type Session = {
  readonly id: number
  readonly ended: boolean
  /** Runs when the session ends, at once if it has. Gives the function that takes this back. */
  onEnd(run: () => void): () => void
}

let count = 0
let current = createSession()

function createSession() {
  const endings = new Set<() => void>()
  let ended = false
  return {
    id: ++count,
    get ended() {
      return ended
    },
    onEnd(run: () => void) {
      if (ended) run()
      else endings.add(run)
      return () => {
        endings.delete(run)
      }
    },
    end() {
      ended = true
      for (const run of endings) {
        try {
          run()
        } catch (error) {
          logError(`Error while ending a session ${error}`)
        }
      }
      endings.clear()
    },
  }
}

/**
 * The time between a sign-in and the sign-out. Whatever can outlive a tap (a retry, a timer, a queued run) takes
 * the session when it starts, asks `ended` after each wait, and so never acts for the user who comes next.
 */
export const currentSession = (): Session => current

/** Ends the running session and begins the next. */
export function startSession(): Session {
  const left = current
  current = createSession()
  left.end()
  return current
}

import { currentSession } from '../services/session'

/** By then even a slow service has followed a change. */
const SETTLING_TIME = 30_000

/** For another look at what a change may have done. It ends with the session. */
export function whenSettled(look: () => void, session = currentSession()) {
  const timer = setTimeout(look, SETTLING_TIME)
  session.onEnd(() => clearTimeout(timer))
}

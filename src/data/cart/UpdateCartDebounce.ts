import { currentSession } from '../../services/session'
import { type Subject, subjectOf } from './requestMap'

/**
 * Lets one change of a cart wait until the person is done with that product, so that ten taps are one request.
 * A change of another product, or of another cart, sends the waiting one at once. What still waits when the person
 * signs out is dropped.
 *
 * `flush` sends the waiting change now: whoever leaves the app right after a tap must find it in the cart.
 */
export function UpdateCartDebounce<Change extends Subject>(send: (change: Change) => void, wait: number) {
  let waiting: { change: Change; session: ReturnType<typeof currentSession> } | undefined
  let timer: ReturnType<typeof setTimeout> | undefined

  const flush = () => {
    clearTimeout(timer)
    const due = waiting
    waiting = undefined
    if (due && !due.session.ended) send(due.change)
  }
  const update = (change: Change) => {
    if (waiting && subjectOf(waiting.change) !== subjectOf(change)) flush()
    clearTimeout(timer)
    waiting = { change, session: currentSession() }
    timer = setTimeout(flush, wait)
  }
  return Object.assign(update, { flush })
}

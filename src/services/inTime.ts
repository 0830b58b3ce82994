/** So long people wait for an answer. */
export const PATIENCE = 30_000
/** For what may be slow and yet alive: a long list in a cellar, or something that people would have made twice. */
export const LONG_PATIENCE = 90_000

export class NoAnswer extends Error {}

export type Call<Answer> = Promise<Answer> & { cancel?(): void }

/** A timer this late has slept with its device. */
const OVERSLEPT = 5000

/**
 * Runs when so much time has passed without an answer. When the device wakes, one may be at the door: then the time
 * starts anew. Gives the function that ends it.
 */
export function whenOverdue(patience: number, giveUp: (reason: NoAnswer) => void): () => void {
  let timer: ReturnType<typeof setTimeout>
  const wait = () => {
    const end = Date.now() + patience
    timer = setTimeout(
      () => (Date.now() - end > OVERSLEPT ? wait() : giveUp(new NoAnswer(`No answer after ${patience} ms`))),
      patience,
    )
  }
  wait()
  return () => clearTimeout(timer)
}

/** Gives up on a service that may never answer: on a weak line a request can hang for ever without failing. */
export function inTime<Answer>(call: Call<Answer>, patience = PATIENCE): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const stop = whenOverdue(patience, reason => {
      reject(reason)
      call.cancel?.()
    })
    call.then(resolve, reject).finally(stop)
  })
}

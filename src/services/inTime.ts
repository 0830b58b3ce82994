/** So long people wait for an answer. */
export const PATIENCE = 30_000
/** For what may be slow and yet alive: a long list in a cellar, or something that people would have made twice. */
export const LONG_PATIENCE = 90_000

export class NoAnswer extends Error {}

export type Call<Answer> = Promise<Answer> & { cancel?(): void }

/** A timer that is so late has slept with its device. */
const OVERSLEPT = 1000
/** Then an answer may be at the door, and has so long to come in. */
const WAKING_TIME = 10_000

/** Runs `giveUp` when nobody has answered in time. Gives the function that ends the wait. */
export function whenOverdue(patience: number, giveUp: (reason: NoAnswer) => void): () => void {
  let timer: ReturnType<typeof setTimeout>
  const wait = (time: number) => {
    const end = Date.now() + time
    timer = setTimeout(() => {
      if (Date.now() - end > OVERSLEPT) wait(WAKING_TIME)
      else giveUp(new NoAnswer(`No answer after ${patience} ms`))
    }, time)
  }
  wait(patience)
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

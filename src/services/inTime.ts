/** So long people wait for an answer. */
export const PATIENCE = 30_000

export class NoAnswer extends Error {}

export type Call<Answer> = Promise<Answer> & { cancel?(): void }

/** Gives up on a service that may never answer: on a weak line a request can hang for ever without failing. */
export function inTime<Answer>(call: Call<Answer>, patience = PATIENCE): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => {
      reject(new NoAnswer(`No answer after ${patience} ms`))
      call.cancel?.()
    }, patience)
    call.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}

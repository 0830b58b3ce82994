/** Lets everything run that is queued already. */
export const flushPromises = () => new Promise<void>(resolve => setTimeout(resolve, 0))

/** Asks once per turn of the event loop, until there is an answer. */
export async function waitFor<Answer>(
  check: () => Answer | Promise<Answer>,
  { retriesLimit }: { retriesLimit: number },
): Promise<Answer> {
  for (let tries = 0; tries < retriesLimit; tries++) {
    const answer = await check()
    if (answer) return answer
    await flushPromises()
  }
  throw 'Retries limit is reached'
}

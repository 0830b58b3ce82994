/** Whether what is waited for has come. After `never`, asking on is of no use. */
export type Verdict = 'there' | 'notYet' | 'never'

const INTERVAL = 1000
const POLLING_LIMIT = 10

/**
 * Checks once a second, ten times at most, without waiting for the check before. `onEnd` runs once at most: when a check
 * succeeds, however late, or at `stop`. Running out of checks ends nothing.
 */
export function startPolling(check: () => Promise<Verdict>, onEnd: () => void) {
  let checks = 0
  let isOver = false
  const timer = setInterval(async () => {
    if (++checks === POLLING_LIMIT) clearInterval(timer)
    // after a failure the next check asks again
    const verdict = await check().catch(() => undefined)
    if (verdict === 'there') stop()
    if (verdict === 'never') clearInterval(timer)
  }, INTERVAL)

  /** Ends it without `onEnd`. Tells whether it was still on. */
  function cancel() {
    const wasOn = !isOver
    isOver = true
    clearInterval(timer)
    return wasOn
  }
  function stop() {
    if (cancel()) onEnd()
  }
  return { stop, cancel }
}

/** Whether what is waited for has come. After `never`, asking on is of no use. */
export type Verdict = 'there' | 'notYet' | 'never'

type Options = {
  onPollingStart?: () => void
  /** How many checks there are at most. */
  pollingLimit?: number
  /** Between two checks, and before the first. */
  interval?: number
}

/**
 * Checks again and again, without waiting for the check before. `onEnd` runs once at most: when a check
 * succeeds, however late, or at `stop`. Running out of checks ends nothing.
 */
export function startPolling(
  check: () => Promise<Verdict>,
  onEnd: () => void,
  { onPollingStart, pollingLimit = 10, interval = 1000 }: Options = {},
) {
  onPollingStart?.()
  let checks = 0
  let isOver = false
  const timer = setInterval(async () => {
    if (++checks === pollingLimit) clearInterval(timer)
    // after a failure the next check asks again
    const verdict = await check().catch(() => undefined)
    if (verdict === 'there') stop()
    if (verdict === 'never') clearInterval(timer)
  }, interval)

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

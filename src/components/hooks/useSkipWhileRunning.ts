import { useRef } from 'react'

/** Returns `run`, but ignores calls while an earlier one is pending, so a double tap runs it once. */
export function useSkipWhileRunning<Args extends unknown[]>(run: (...args: Args) => Promise<void>) {
  const isRunning = useRef(false)
  return async (...args: Args) => {
    if (isRunning.current) return
    isRunning.current = true
    await run(...args).finally(() => {
      isRunning.current = false
    })
  }
}

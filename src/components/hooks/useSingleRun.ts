import { useRef } from 'react'

/** The same action, deaf while a run of it goes on: also to a second tap before the first one is drawn. */
export function useSingleRun<Args extends unknown[]>(run: (...args: Args) => Promise<void>) {
  const isRunning = useRef(false)
  return async (...args: Args) => {
    if (isRunning.current) return
    isRunning.current = true
    await run(...args).finally(() => {
      isRunning.current = false
    })
  }
}

import { useEffect } from 'react'
import { logError } from '../services/logging'
import type { ServiceError } from './queryClient'

/** What the service said, or else why it said nothing, follows the start of the line. */
export function logFailure(start: string, error: unknown) {
  const { body, message } = error as ServiceError
  logError(`${start}${JSON.stringify(body) ?? message ?? error}`)
}

/** Logs each failure of a query once. */
export function useFailureLog(start: string, error: Error | null, log = logFailure) {
  useEffect(() => {
    if (error) log(start, error)
  }, [start, error, log])
}

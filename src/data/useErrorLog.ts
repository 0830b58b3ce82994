import { useEffect } from 'react'
import { logError } from '../services/logging'
import type { ServiceError } from './queryClient'

/** Logs each failure of a query once, with what the service said. */
export function useErrorLog(what: string, error: ServiceError | null) {
  useEffect(() => {
    if (error) logError(`${what} —> ${JSON.stringify(error.body) ?? error.message}`)
  }, [what, error])
}

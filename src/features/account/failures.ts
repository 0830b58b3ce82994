import { useEffect } from 'react'
import { showGenericError } from '../../components/snackbar/errorMessages'
import type { ServiceError } from '../../data/queryClient'
import { logError } from '../../services/logging'

/** What the service said, or else why it said nothing, follows the start of the line. */
export function logFailure(start: string, error: unknown) {
  logError(`${start}${JSON.stringify((error as ServiceError).body) ?? error}`)
}

/** Logs a failure, and tells the person that something went wrong. */
export function reportFailure(start: string, error: unknown) {
  logFailure(start, error)
  showGenericError()
}

/** Reports each failure of a query once. */
export function useFailureReport(start: string, error: Error | null, report = reportFailure) {
  useEffect(() => {
    if (error) report(start, error)
  }, [start, error, report])
}

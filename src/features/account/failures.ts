import { showGenericError } from '../../components/snackbar/errorMessages'
import { logFailure, useFailureLog } from '../../data/failureLog'

/** Logs a failure, and tells the person that something went wrong. */
export function reportFailure(start: string, error: unknown) {
  logFailure(start, error)
  showGenericError()
}

/** Reports each failure of a query once. */
export const useFailureReport = (start: string, error: Error | null) =>
  useFailureLog(start, error, reportFailure)

import { onUncaughtError } from '../platform/uncaughtErrors'
import { reportCrash } from '../services/logging'

// cancelled requests reject too, but nothing has failed
const isCancellation = (error: unknown) => Boolean((error as { isCancelled?: true } | null)?.isCancelled)

onUncaughtError(async error => {
  if (!isCancellation(error)) await reportCrash(`Uncaught error: ${error}`, error)
})

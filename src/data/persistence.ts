import { queryClient } from './queryClient'

/** Forgets what the services sent, but not the changes that still wait to be sent. */
export function dropQueries() {
  queryClient.getQueryCache().clear()
}

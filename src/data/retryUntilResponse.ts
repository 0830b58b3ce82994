import { ALWAYS_STALE, backoffDelay, defaultRetry, queryClient, statusOf } from './queryClient'

/**
 * Repeats a request until the service responds, and rejects only if the service does. Screens neither wait for it
 * nor show its failures. It pauses while the app is offline or in the background, and ends with a sign-out. Further
 * calls with the same name join it.
 */
export const retryUntilResponse = (name: string, request: () => Promise<unknown>): Promise<unknown> =>
  queryClient.fetchQuery({
    queryKey: ['retryUntilResponse', name],
    queryFn: () => request().then(() => null),
    retry: (_failuresBefore, error) => defaultRetry(0, error) || (statusOf(error) ?? 500) >= 500,
    retryDelay: backoffDelay,
    staleTime: ALWAYS_STALE,
    gcTime: 0,
  })

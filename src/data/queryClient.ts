import { QueryClient } from '@tanstack/react-query'

const DAY = 24 * 60 * 60 * 1000

/** The one cache of what the services answered. */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      staleTime: DAY,
      gcTime: Number.POSITIVE_INFINITY,
      refetchOnWindowFocus: false,
      refetchOnMount: false,
      refetchOnReconnect: 'always',
      retry: false,
    },
  },
})

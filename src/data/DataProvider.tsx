import { ApolloProvider } from '@apollo/client/react'
import { QueryClientContext } from '@tanstack/react-query'
import type { ReactNode } from 'react'
import { graphqlClientRef } from './graphqlClient'
import { queryClient } from './queryClient'

/**
 * Hands both caches to the screens. The library's own provider would also send waiting changes whenever the
 * connection returns, and read everything anew beside them; `resumeChanges` does that in the right order.
 */
export function DataProvider({ children }: { children: ReactNode }) {
  return (
    <QueryClientContext.Provider value={queryClient}>
      <ApolloProvider client={graphqlClientRef.current}>{children}</ApolloProvider>
    </QueryClientContext.Provider>
  )
}

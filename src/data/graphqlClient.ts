import { ApolloClient, ApolloLink, CombinedGraphQLErrors, ServerError } from '@apollo/client'
import { SetContextLink } from '@apollo/client/link/context'
import { ErrorLink } from '@apollo/client/link/error'
import { from, switchMap } from 'rxjs'
import { bannerTrackerSingleton } from '../services/bannerTracker'
import { awsApiKey } from '../services/config'
import { logError, logInfo } from '../services/logging'
import { currentSession } from '../services/session'
import { refreshSessionTokens } from '../services/signIn'
import { readIdToken } from '../services/tokenStorage'
import { answerLink } from './answerLink'
import { cache } from './graphqlCache'
import { uploadLink } from './graphqlUpload'

/** Who is signed out, to register for instance, shows the app's key instead. */
const authMiddleware = new SetContextLink(async () => {
  const session = currentSession()
  const token = await readIdToken()
  return token ? { headers: { authorization: token }, session } : { headers: { 'x-api-key': awsApiKey } }
})

/**
 * Renews the tokens of an operation that was refused and sends it once more; what comes then is final. Who has no
 * tokens, or has signed out since, has none to renew: trying would sign him out, or send it in the next one's name.
 */
const onErrorResponseLink = new ErrorLink(({ error, operation, forward }) => {
  if (!isRefusal(error) || operation.getContext().session !== currentSession()) return
  return from(renewToken(operation)).pipe(switchMap(() => forward(operation)))
})

function isRefusal(error: unknown): boolean {
  if (ServerError.is(error)) {
    return error.statusCode === 401 || /Not Authorized|Token has expired\./.test(error.bodyText)
  }
  if (!CombinedGraphQLErrors.is(error)) return false
  return error.errors.some(fault => {
    const { errorType } = fault as { errorType?: string }
    const code = fault.extensions?.code
    if (errorType === 'Forbidden' || code === 'Forbidden' || code === 'UNAUTHENTICATED') return true
    logError(`GraphqlError -> ${fault.message}`)
    return false
  })
}

async function renewToken(operation: ApolloLink.Operation) {
  logInfo({ text: 'GraphQL: repeating an operation after a token refresh', ddLogEnabled: true })
  const authorization = await refreshSessionTokens()
  // an absent token must not go out as the word "undefined"
  operation.setContext(({ headers: { authorization: _, ...headers } = {} }) => ({
    headers: authorization ? { ...headers, authorization } : headers,
  }))
  if (authorization) bannerTrackerSingleton.setAuthToken(authorization)
}

const client = new ApolloClient({
  cache,
  link: ApolloLink.from([answerLink, authMiddleware, onErrorResponseLink, uploadLink]),
  defaultOptions: { watchQuery: { fetchPolicy: 'cache-and-network', nextFetchPolicy: 'cache-first' } },
})

/** For code outside the screens. */
export const graphqlClientRef: { readonly current: ApolloClient } = { current: client }

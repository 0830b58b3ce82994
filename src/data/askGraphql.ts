import { LinkError, type OperationVariables, ServerError, type TypedDocumentNode } from '@apollo/client'
import { useQuery } from '@apollo/client/react'
import { isMutationOperation } from '@apollo/client/utilities'
import { useEffect, useEffectEvent } from 'react'
import { graphqlClientRef } from './graphqlClient'

/** The service has said no, and why. `part` is what it answered beside the codes. */
export class GraphqlRefusal extends Error {
  readonly codes: readonly string[]
  readonly part: unknown

  constructor(codes: readonly string[], part: unknown) {
    super(codes.join(','))
    this.codes = codes
    this.part = part
  }
}

/** Why an operation was refused; none if it failed in another way. */
export const codesOf = (error: unknown): readonly string[] =>
  error instanceof GraphqlRefusal ? error.codes : []

/** The service wasn't reached, or something else answered in its place. */
export const isNoLine = (error: unknown): boolean =>
  LinkError.is(error) && !(ServerError.is(error) && error.statusCode < 500)

/**
 * Sends an operation once, whatever the connection, and keeps nothing of it. Gives the part of the answer that `partOf`
 * picks. Fails when that part is missing or lists codes in its `errors`, so that nobody reads the data of a refusal.
 */
export async function askGraphql<Answer, Variables extends OperationVariables, Part extends object>(
  document: TypedDocumentNode<Answer, Variables>,
  variables: NoInfer<Variables>,
  partOf: (answer: Answer) => Part | null | undefined,
): Promise<Part> {
  const client = graphqlClientRef.current
  const operation: TypedDocumentNode<Answer, OperationVariables> = document as never
  const options = { variables, fetchPolicy: 'no-cache' } as const
  const { data } = await (isMutationOperation(document)
    ? client.mutate({ mutation: operation, ...options })
    : // it must not wait for the answer to the same question of an earlier moment
      client.query({ query: operation, ...options, context: { queryDeduplication: false } }))

  const part = data && partOf(data as Answer)
  if (!part) throw new Error('The data of the answer is missing or empty')
  const { errors } = part as { errors?: readonly string[] | null }
  if (errors?.length) throw new GraphqlRefusal(errors, part)
  return part
}

/** What a screen shows for as long as it is open. `onError` hears of each failure once. */
export function useGraphqlQuery<Answer, Variables extends OperationVariables>(
  document: TypedDocumentNode<Answer, Variables>,
  { onError, ...options }: QueryOptions<Answer, NoInfer<Variables>>,
) {
  const { data, error, loading, refetch } = useQuery(document, options)
  const report = useEffectEvent(onError)
  useEffect(() => {
    if (error) report(error)
  }, [error])
  // a failure comes as `error`, also when nobody waits for the new try
  return {
    data: data as Answer | undefined,
    error,
    loading,
    refetch: () => void refetch().catch(() => undefined),
  }
}

type QueryOptions<Answer, Variables extends OperationVariables> = Pick<
  useQuery.Options<Answer, Variables>,
  'skip' | 'fetchPolicy' | 'nextFetchPolicy'
> & { variables: Variables; onError: (error: Error) => void }

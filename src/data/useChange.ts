import { type UseMutationOptions, useMutation, useQueryClient } from '@tanstack/react-query'
import { useEffect, useId } from 'react'
import { type AnswerOf, type Change, type ChangeName, changes, type VariablesOf } from './changes'
import type { ServiceError } from './queryClient'
import { optionsOf, SessionOver } from './runChange'

export type ChangeOptions<Name extends ChangeName, Context = unknown> = Omit<
  UseMutationOptions<AnswerOf<Name>, ServiceError, VariablesOf<Name>, Context>,
  'mutationFn'
>

/**
 * Sends a change of the table. The caller's options are laid over the table's. Its handlers hear nothing of a run
 * that a sign-out ended: they would write what the last user saw into the next one's cache.
 */
export function useChange<Name extends ChangeName, Context = unknown>(
  name: Name,
  options: ChangeOptions<Name, Context> = {},
) {
  const change = changes[name] as unknown as Change<VariablesOf<Name>, AnswerOf<Name>>
  const owner = useWithdrawal(!change.survives && !change.outlivesScreen)
  return useMutation<AnswerOf<Name>, ServiceError, VariablesOf<Name>, Context>({
    ...(optionsOf(change) as object),
    ...options,
    meta: { ...options.meta, owner },
    onError: (error, ...rest) =>
      error instanceof SessionOver ? undefined : options.onError?.(error, ...rest),
    onSettled: (answer, error, ...rest) =>
      error instanceof SessionOver ? undefined : options.onSettled?.(answer, error, ...rest),
  })
}

/**
 * What still waits for the line when its screen goes is never sent, and nobody hears of it again: it would surprise
 * somebody who has given up long ago. Gives the mark of the screen's changes.
 */
function useWithdrawal(isWanted: boolean) {
  const owner = useId()
  const client = useQueryClient()
  useEffect(() => {
    if (!isWanted) return
    return () => {
      const cache = client.getMutationCache()
      for (const run of cache.getAll()) if (run.meta?.owner === owner && run.state.isPaused) cache.remove(run)
    }
  }, [client, owner, isWanted])
  return owner
}

import { focusManager, onlineManager, type Query } from '@tanstack/react-query'
import { atom, getDefaultStore, useAtomValue } from 'jotai'
import { currentSession } from '../services/session'
import { cartUpdates } from './cart/cartUpdates'
import { businessGetCustomerShoppingList, cartQueryKeyFactory } from './keys'
import { changesSomething, queryClient } from './queryClient'
import { during } from './runChange'

const isResumingPausedMutationsAtom = atom(false)

/** While this is true, the cart may not show yet what waiting changes make of it. */
export const useIsResumingPausedMutations = () => ({
  isResumingPausedMutations: useAtomValue(isResumingPausedMutationsAtom),
})

/** What waiting changes may have changed on the services' side: carts, and the lists of a unit. */
const queryFilterPredicate = ({ queryKey }: Pick<Query, 'queryKey'>): boolean =>
  queryKey.includes(cartQueryKeyFactory.baseKey[0]) || queryKey.includes(businessGetCustomerShoppingList)

const invalidateSelectedQueries = (): Promise<void> =>
  queryClient.invalidateQueries({ predicate: queryFilterPredicate })

/** So long a change or a reading without an answer may keep people from ordering, and from seeing what is new. */
const PATIENCE = 10_000

let running = 0

/** Sends what waited for the connection, then reads anew what screens show. */
export async function resumePausedMutations() {
  if (!onlineManager.isOnline()) return
  const { set } = getDefaultStore()
  // who never read a thing can't miss a change in it, and need not wait
  for (const query of queryClient.getQueryCache().getAll())
    if (query.state.data === undefined) query.onOnline()

  running++
  set(isResumingPausedMutationsAtom, true)
  const sent = Promise.all([sendPausedMutations(), cartUpdates.answered()])
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<'late'>(resolve => {
    timer = setTimeout(resolve, PATIENCE, 'late')
  })
  try {
    // what is read now lacks the changes that are still out
    if ((await Promise.race([sent, late])) === 'late') void sent.then(readAnew)
    await Promise.race([readAnew(), late])
  } finally {
    clearTimeout(timer)
    running--
    set(isResumingPausedMutationsAtom, running > 0)
  }
}

function readAnew() {
  const isCurrent = invalidateSelectedQueries()
  queryClient.getQueryCache().onOnline()
  return isCurrent
}

/**
 * Ends when all have settled, those included that were on their way already, or with the session: changes that it
 * leaves behind never settle.
 */
async function sendPausedMutations() {
  const pending = queryClient.getMutationCache().findAll({ status: 'pending' })
  const settled = Promise.all(
    pending.map(mutation => {
      const run = mutation.continue().catch(() => undefined)
      return changesSomething(mutation) && run
    }),
  )
  await during(currentSession(), () => settled).catch(() => undefined)
}

export function followConnection() {
  onlineManager.subscribe(isOnline => {
    cartUpdates.followLine()
    if (isOnline) void resumePausedMutations()
  })
  // repeats rest while nobody looks
  focusManager.subscribe(isInFront => {
    if (!isInFront || !onlineManager.isOnline()) return
    void sendPausedMutations()
    queryClient.getQueryCache().onFocus()
  })
}

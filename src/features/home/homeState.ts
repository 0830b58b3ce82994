import { isUnanswered } from '../../data/queryClient'

export type HomeState =
  'loading' | 'failed' | 'no business' | 'no merchant' | 'pending' | 'deactivated' | 'shop'

export type HomeFacts = {
  isLoading: boolean
  didFail: boolean
  /** Why the businesses and the merchant couldn't be read. */
  errors: unknown[]
  /** Both have been read before, be it on another day. */
  isShopKnown: boolean
  hasBusiness: boolean
  hasMerchant: boolean
  hasPendingConnection: boolean
  isDeactivated: boolean
}

/** What Home shows below its greeting. */
export function homeState(facts: HomeFacts): HomeState {
  // a weak line must not take the way to the lists from somebody who has them on his phone
  const isOnlyOutOfReach = facts.isShopKnown && facts.errors.every(error => !error || isUnanswered(error))
  if (facts.isLoading) return 'loading'
  if (facts.didFail && !isOnlyOutOfReach) return 'failed'
  if (!facts.hasBusiness) return 'no business'
  if (!facts.hasMerchant) return 'no merchant'
  if (facts.hasPendingConnection) return 'pending'
  return facts.isDeactivated ? 'deactivated' : 'shop'
}

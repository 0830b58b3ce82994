import type { ReactNode } from 'react'
import { useSingleRun } from '../../../components/hooks/useSingleRun'
import { during } from '../../../data/runChange'
import {
  useBusinessAcceptQovTerms,
  useBusinessAcceptZytTerms,
  useGetUserProfile,
} from '../../../data/userHooks'
import { createFieldContext } from '../../../services/fieldContext'
import { currentSession } from '../../../services/session'
import { AuthenticationState, useAuthenticationState } from '../../../services/signInState'

export type TermsAndConditionsStatus =
  /** Nobody knows yet. */
  | 'PENDING'
  /** An acceptance is being sent, or the profile is read anew. */
  | 'UPDATING'
  | 'ACCEPTED'
  | 'NOT_ACCEPTED'

type TCManager = {
  zytTermsAndConditionsStatus: TermsAndConditionsStatus
  qoVTermsAndConditionsStatus: TermsAndConditionsStatus
  acceptZYTTermsAndConditions: () => void
  acceptQoVTermsAndConditions: () => void
}

const [Provider, useFields] = createFieldContext<TCManager>('TCManagerContext')

/** Whether the person has accepted the terms of the two partners who have their own. */
export const useTCManagerContext = useFields

export function TCManagerContextProvider({ children }: { children: ReactNode }) {
  const { authenticationState } = useAuthenticationState()
  const isSignedIn = authenticationState === AuthenticationState.AUTHENTICATED
  const { data, isRefetching, refetch } = useGetUserProfile({ enabled: isSignedIn })
  const profile = isSignedIn ? data?.data.attributes : undefined

  // an acceptance counts once the profile tells of it
  const onSuccess = () => refetch()
  const zyt = useBusinessAcceptZytTerms({ onSuccess })
  const qov = useBusinessAcceptQovTerms({ onSuccess })
  const acceptZYTTermsAndConditions = useSingleRun(() => send(zyt))
  const acceptQoVTermsAndConditions = useSingleRun(() => send(qov))

  return (
    <Provider
      value={{
        zytTermsAndConditionsStatus: statusOf(
          profile?.zytTermsAndConditionsAccepted,
          isRefetching || zyt.isPending,
        ),
        qoVTermsAndConditionsStatus: statusOf(
          profile?.qoVTermsAndConditionsAccepted,
          isRefetching || qov.isPending,
        ),
        acceptZYTTermsAndConditions,
        acceptQoVTermsAndConditions,
      }}
    >
      {children}
    </Provider>
  )
}

async function send({ mutateAsync, reset }: ReturnType<typeof useBusinessAcceptZytTerms>) {
  try {
    await during(currentSession(), () => mutateAsync(undefined))
  } catch {
    // A refusal is logged where it happens. Who signs out while it waits for a connection leaves nothing behind.
    reset()
  }
}

function statusOf(isAccepted: boolean | undefined, isUpdating: boolean): TermsAndConditionsStatus {
  if (typeof isAccepted !== 'boolean') return 'PENDING'
  if (isUpdating) return 'UPDATING'
  return isAccepted ? 'ACCEPTED' : 'NOT_ACCEPTED'
}

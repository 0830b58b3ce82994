import type { ReactNode } from 'react'
import { useSingleRun } from '../../../components/hooks/useSingleRun'
import {
  useBusinessAcceptQovTerms,
  useBusinessAcceptZytTerms,
  useGetUserProfile,
} from '../../../data/userHooks'
import { createFieldContext } from '../../../services/fieldContext'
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
  const acceptZYTTermsAndConditions = useSingleRun(() => settled(zyt.mutateAsync(undefined)))
  const acceptQoVTermsAndConditions = useSingleRun(() => settled(qov.mutateAsync(undefined)))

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

/** A failure is logged where it happens; the person may try again. */
const settled = (sending: Promise<unknown>) =>
  sending.then(
    () => undefined,
    () => undefined,
  )

function statusOf(isAccepted: boolean | undefined, isUpdating: boolean): TermsAndConditionsStatus {
  if (typeof isAccepted !== 'boolean') return 'PENDING'
  if (isUpdating) return 'UPDATING'
  return isAccepted ? 'ACCEPTED' : 'NOT_ACCEPTED'
}

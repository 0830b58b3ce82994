import { useGetUserProfile } from '../../data/userHooks'
import { AuthenticationState, useAuthenticationState } from '../../services/signInState'
import { useMerchantContext } from '../merchants/MerchantContext'

/** The id of the signed-in person, while he works for a business that has order reminders sent. */
export function useReminderRecipient(): string | undefined {
  const isSignedIn = useAuthenticationState().authenticationState === AuthenticationState.AUTHENTICATED
  const { data: profile } = useGetUserProfile({ enabled: isSignedIn })
  const { activeCustomer } = useMerchantContext(['customerDetails']).customerDetails
  return isSignedIn && activeCustomer?.attributes.orderReminderEnabled ? profile?.data?.id : undefined
}

import { type ReactNode, useEffect } from 'react'
import { useFailureLog } from '../data/failureLog'
import { useGetUserProfile } from '../data/userHooks'
import { useMerchantContext } from '../features/merchants/MerchantContext'
import { useLocaleContext } from '../i18n/LocaleContext'
import { AnalyticsContextProvider } from '../services/AnalyticsContext'
import { analyticsSingleton } from '../services/analyticsSingleton'
import { setMonitoringUser } from '../services/logging'
import { AuthenticationState, useAuthenticationState } from '../services/signInState'

/** Passes the user to analytics and monitoring. Analytics also gets their selected business and merchant. */
export function AnalyticsProvider({ children }: { children: ReactNode }) {
  const { appLocale } = useLocaleContext(['appLocale'])
  const { customerDetails } = useMerchantContext(['customerDetails'])
  const { activeCustomer, activeMerchantConnection, activeMerchant } = customerDetails
  return (
    <AnalyticsContextProvider
      instance={analyticsSingleton}
      userId={useMonitoredUserId()}
      appLocale={appLocale}
      selection={{
        customerId: activeCustomer?.id,
        merchantUuid: activeMerchantConnection?.merchantUuid,
        merchantName: activeMerchant?.name,
        merchantType: activeMerchant?.merchantType,
      }}
    >
      {children}
    </AnalyticsContextProvider>
  )
}

function useMonitoredUserId(): string | undefined {
  const { authenticationState } = useAuthenticationState()
  const enabled = authenticationState === AuthenticationState.AUTHENTICATED
  const { data, error } = useGetUserProfile({ enabled })
  useFailureLog('Error while fetching user profile in AnalyticsContextProvider —> ', error)

  const user = data?.data
  const { email = '', firstName, lastName } = user?.attributes ?? {}
  const id = user?.id
  useEffect(() => {
    if (id) setMonitoringUser(id, email, `${firstName} ${lastName}`)
  }, [id, email, firstName, lastName])
  return id
}

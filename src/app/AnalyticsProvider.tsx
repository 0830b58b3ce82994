import type { ReactNode } from 'react'
import { useMerchantContext } from '../features/merchants/MerchantContext'
import { useLocaleContext } from '../i18n/LocaleContext'
import { AnalyticsContextProvider } from '../services/AnalyticsContext'
import { analyticsSingleton } from '../services/analyticsSingleton'

/** Tells analytics what the rooms above it know. */
export function AnalyticsProvider({ children }: { children: ReactNode }) {
  const { appLocale } = useLocaleContext(['appLocale'])
  const { customerDetails } = useMerchantContext(['customerDetails'])
  const { activeCustomer, activeMerchantConnection, activeMerchant } = customerDetails
  return (
    <AnalyticsContextProvider
      instance={analyticsSingleton}
      userId={undefined}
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

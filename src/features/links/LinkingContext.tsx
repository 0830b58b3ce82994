import { type ReactNode, useEffect, useSyncExternalStore } from 'react'
import { useUpdateParentCustomerTracking } from '../../data/customerHooks'
import { useAcceptTeamMemberInvitation } from '../../data/teamHooks'
import { useLocaleContext } from '../../i18n/LocaleContext'
import { useIsNavigationReady } from '../../navigation/useIsNavigationReady'
import { readFirstLink, watchLinks } from '../../platform/links'
import { createFieldContext } from '../../services/fieldContext'
import { useRemoteConfigContext } from '../../services/RemoteConfigContext'
import { AuthenticationState, useAuthenticationState, useIsRestored } from '../../services/signInState'
import { updater } from '../../services/updates'
import { useMerchantContext } from '../merchants/MerchantContext'
import { createLinking, type DeepLinkStatus } from './createLinking'
import type { App } from './trip'

/** Outlives the provider: an app that is built anew after a crash must not meet the link again that caused it. */
const linking = createLinking({ readFirstLink, watchLinks })

const [Provider, useFields] = createFieldContext<{ deeplinkStatus: DeepLinkStatus }>('LinkingContext')
export const useLinkingContext = useFields

export function LinkingContextProvider({ children }: { children: ReactNode }) {
  const app = useApp()
  useEffect(() => linking.update(app), [app])
  useEffect(() => () => linking.update(undefined), [])
  const deeplinkStatus = useSyncExternalStore(linking.subscribe, linking.getStatus)
  return <Provider value={{ deeplinkStatus }}>{children}</Provider>
}

function useApp(): App {
  const { isNavigationReady } = useIsNavigationReady()
  const isRestored = useIsRestored()
  const { authenticationState } = useAuthenticationState()
  const config = useRemoteConfigContext(['mandatoryUpdate', 'maintenanceScreen', 'isSettled'])
  const isBusy = useSyncExternalStore(updater.subscribe, updater.isHeld)
  const { customerDetails } = useMerchantContext(['customerDetails'])
  const { setNewAppLocale } = useLocaleContext(['setNewAppLocale'])
  const { mutateAsync: acceptTeamInvitation } = useAcceptTeamMemberInvitation()
  const { mutateAsync: trackCustomerOrigin } = useUpdateParentCustomerTracking()
  return {
    isOpen: isNavigationReady && isRestored && !config.mandatoryUpdate && !config.maintenanceScreen,
    isConfigSettled: config.isSettled,
    isBusy,
    isSignedIn: authenticationState === AuthenticationState.AUTHENTICATED,
    customerDetails,
    setNewAppLocale,
    acceptTeamInvitation,
    trackCustomerOrigin,
  }
}

import { useEffect } from 'react'
import { fetchCustomerWithMerchantConnections } from '../data/customerHooks'
import { NavigationWrapper } from '../navigation/navigationRef'
import { refreshSessionTokens } from '../services/signIn'
import { useLogout } from '../services/signInState'
import { filterDispatchedActions, Synchronizer } from '../services/synchronizer'

/** What the app itself does when lower rooms report something. */
export function useActionBus() {
  const { handleLogout } = useLogout()
  useEffect(
    () =>
      Synchronizer.getInstance().addListener(({ current }) =>
        filterDispatchedActions({
          type: current.type,
          optionalCallbacks: {
            LOG_OUT: handleLogout,
            REFRESH_SESSION_TOKENS: () => void refreshSessionTokens(),
            RESET_TO_HOME: leaveForbiddenScreen,
          },
        }),
      ),
    [handleLogout],
  )
}

/** The person lost access to something, so the list of what is his is read anew. */
function leaveForbiddenScreen() {
  fetchCustomerWithMerchantConnections().catch(() => undefined)
  void NavigationWrapper.resetToHomeScreen()
}

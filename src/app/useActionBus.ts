import { fetchCustomerWithMerchantConnections } from '../data/customerHooks'
import { NavigationWrapper } from '../navigation/navigationRef'
import { refreshSessionTokens } from '../services/signIn'
import { useLogout } from '../services/signInState'
import { ActionTypes } from '../services/synchronizer'
import { useAction } from '../services/useAction'

/** What the app itself does when lower rooms report something. */
export function useActionBus() {
  const { handleLogout } = useLogout()
  useAction(ActionTypes.LOG_OUT, () => void handleLogout())
  useAction(ActionTypes.REFRESH_SESSION_TOKENS, () => void refreshSessionTokens())
  useAction(ActionTypes.RESET_TO_HOME, leaveForbiddenScreen)
}

/** The person lost access to something, so the list of what is his is read anew. */
function leaveForbiddenScreen() {
  fetchCustomerWithMerchantConnections().catch(() => undefined)
  void NavigationWrapper.resetToHomeScreen()
}

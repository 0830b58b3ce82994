import { fetchCustomerWithMerchantConnections } from '../data/customerHooks'
import { NavigationWrapper } from '../navigation/navigationRef'
import { refreshSessionTokens } from '../services/signIn'
import { useLogout } from '../services/signInState'
import { ActionTypes } from '../services/synchronizer'
import { useActionListener } from '../services/useActionListener'

/** Handles the actions that lower layers dispatch because they can't import navigation or sign-out. */
export function useGlobalActionHandlers() {
  const { handleLogout } = useLogout()
  useActionListener(ActionTypes.LOG_OUT, () => void handleLogout())
  useActionListener(ActionTypes.REFRESH_SESSION_TOKENS, () => void refreshSessionTokens())
  useActionListener(ActionTypes.RESET_TO_HOME, leaveForbiddenScreen)
}

/** After a 403 response, the user may have lost a business or a merchant, so these are refetched. */
function leaveForbiddenScreen() {
  fetchCustomerWithMerchantConnections().catch(() => undefined)
  void NavigationWrapper.resetToHomeScreen()
}

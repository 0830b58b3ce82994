import { fetchCustomerWithMerchantConnections } from '../data/customerHooks'
import { NavigationWrapper } from '../navigation/navigationRef'
import { refreshSessionTokens } from '../services/signIn'
import { useLogout } from '../services/signInState'
import { ActionTypes } from '../services/synchronizer'
import { useAction } from '../services/useAction'

/** Handles the actions that lower layers dispatch because they can't import navigation or sign-out. */
export function useGlobalActionHandlers() {
  const { handleLogout } = useLogout()
  useAction(ActionTypes.LOG_OUT, () => void handleLogout())
  useAction(ActionTypes.REFRESH_SESSION_TOKENS, () => void refreshSessionTokens())
  useAction(ActionTypes.RESET_TO_HOME, leaveForbiddenScreen)
}

/** The user has lost access to something, so their businesses and merchants are refetched. */
function leaveForbiddenScreen() {
  fetchCustomerWithMerchantConnections().catch(() => undefined)
  void NavigationWrapper.resetToHomeScreen()
}

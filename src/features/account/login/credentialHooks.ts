import { showSnackbar } from '../../../components/snackbar/snackbar'
import { type ChangeOptions, useChange } from '../../../data/useChange'
import { showProfileChange } from '../../../data/userHooks'

/** The cache drops the change, and the passwords in it, as soon as nobody watches it. */
const forgetsPasswords = { gcTime: 0 }

export const useSetUserProfileEmail = (options: ChangeOptions<'setEmail'> = {}) =>
  useChange('setEmail', {
    ...options,
    ...forgetsPasswords,
    onSuccess: async (answer, ...rest) => {
      showProfileChange(answer?.data?.attributes ?? {})
      await options.onSuccess?.(answer, ...rest)
      showSnackbar({ snackType: 'success', text: 'myAccountScreen.success.emailAddress' })
    },
  })

export const useSetUserProfilePassword = (options: ChangeOptions<'setPassword'> = {}) =>
  useChange('setPassword', {
    ...options,
    ...forgetsPasswords,
    onSuccess: async (...result) => {
      await options.onSuccess?.(...result)
      showSnackbar({ snackType: 'success', text: 'myAccountScreen.success.password' })
    },
  })

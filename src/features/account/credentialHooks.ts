import { showSnackbar } from '../../components/snackbar/snackbar'
import { type ChangeOptions, useChange } from '../../data/useChange'
import { showProfileChange } from '../../data/userHooks'

export const useSetUserProfileEmail = (options: ChangeOptions<'setEmail'> = {}) =>
  useChange('setEmail', {
    ...options,
    onSuccess: async (answer, ...rest) => {
      showProfileChange(answer?.data?.attributes ?? {})
      await options.onSuccess?.(answer, ...rest)
      showSnackbar({ snackType: 'success', text: 'myAccountScreen.success.emailAddress' })
    },
  })

export const useSetUserProfilePassword = (options: ChangeOptions<'setPassword'> = {}) =>
  useChange('setPassword', {
    ...options,
    onSuccess: async (...result) => {
      await options.onSuccess?.(...result)
      showSnackbar({ snackType: 'success', text: 'myAccountScreen.success.password' })
    },
  })

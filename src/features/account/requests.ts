import { showRefusal } from '../../components/snackbar/errorMessages'
import { changeHook } from '../../data/changeHook'
import { logError } from '../../services/logging'

/** A caller that tells of a failure in its own way gives an `onError`, be it `undefined`: nobody is told twice. */
const told = (hook: string) => ({
  onError(error: Error) {
    showRefusal('global.somethingWentWrong')
    logError(`Error in ${hook} —> ${error}`)
  },
})

export const useDeleteAccount = changeHook('requestAccountDeletion', told('useDeleteAccount'))
export const useSendFeedback = changeHook('sendFeedback', told('useSendFeedback'))

import type { TextKey } from '../../i18n/texts/german'
import { showSnackbar } from './snackbar'

/** For a failure about which there is nothing more to say. */
export const showGenericError = () => showSnackbar({ snackType: 'error', text: 'global.somethingWentWrong' })

/** Why a form that fills the screen, with no tab bar below it, was not taken. */
export const showRefusal = (text: TextKey, testID?: string) =>
  showSnackbar({ snackType: 'error', text, testID, screenWithTabbar: false })

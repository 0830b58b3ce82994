import { showSnackbar } from '../../components/snackbar/snackbar'
import type { TextKey } from '../../i18n/texts/german'

/** Why a merchant could not be added. */
export const showRefusal = (text: TextKey, testID: string) =>
  showSnackbar({ snackType: 'error', text, testID, screenWithTabbar: false })

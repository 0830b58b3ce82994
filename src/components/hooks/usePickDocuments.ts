import { translate } from '../../i18n/translate'
import { pickDocuments } from '../../platform/documents'
import type { CameraObstacle, DocumentSource, PickedDocument } from '../../platform/pickedDocument'
import { logError } from '../../services/logging'
import { openSettings } from '../../utils/links'
import { usePopupContext } from '../popup/PopupContext'
import { POPUP_ID } from '../popup/popupIds'
import { showSnackbar } from '../snackbar/snackbar'

/** Gives what the person picks. Never fails: where camera or picker don't open, it says why and gives nothing. */
export function usePickDocuments() {
  const { showPopup } = usePopupContext(['showPopup'])
  return async (source: DocumentSource): Promise<PickedDocument[]> => {
    const picked = await pickDocuments(source).catch(tellFailure)
    if (typeof picked !== 'string') return picked
    showPopup(popupFor(picked))
    return []
  }
}

function tellFailure(error: unknown) {
  logError(`Error in pickDocuments -> ${error}`)
  showSnackbar({ snackType: 'error', text: 'global.failure' })
  return []
}

const popupFor = (obstacle: CameraObstacle) =>
  obstacle === 'unavailable'
    ? {
        id: POPUP_ID.PERMISSION_RESULT_UNAVAILABLE,
        title: translate('permission.missingPermission', { permission: 'Kamera' }),
        body: translate('global.failure'),
        actionButtonText: translate('global.ok'),
      }
    : {
        id: obstacle === 'denied' ? POPUP_ID.PERMISSION_RESULT_DENIED : POPUP_ID.PERMISSION_RESULT_BLOCKED,
        title: translate('uploadDocuments.cameraPermissionsTitle'),
        body: translate('uploadDocuments.cameraPermissionsBody'),
        actionButtonText: translate('uploadDocuments.cameraButtonText'),
        actionButtonCallback: openSettings,
        cancelButtonText: translate('global.cancel'),
      }

import { logError } from '../services/logging'
import { isIOS } from '../services/platformFlags'
import { handleHyperlink } from '../utils/links'

const APPSTORE_LINK = 'itms-apps://apps.apple.com/app/id0000000000'
const PLAYSTORE_LINK = 'market://details?id=app.brenvo.orders'

/** Opens the app's page in the platform's store. */
export const goToStore = () =>
  void handleHyperlink({
    url: isIOS ? APPSTORE_LINK : PLAYSTORE_LINK,
    onCanOpenUrlError: error => logError(`Error in goToStore.canOpenURL —> ${error}`),
    onOpenUrlError: error => logError(`Error in goToStore.openURL —> ${error}`),
  })

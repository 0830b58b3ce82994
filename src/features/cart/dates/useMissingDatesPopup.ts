import { useRoute } from '@react-navigation/native'
import { useEffect, useEffectEvent } from 'react'
import { usePopupContext } from '../../../components/popup/PopupContext'
import { POPUP_ID } from '../../../components/popup/popupIds'
import { translate } from '../../../i18n/translate'
import { NavigationWrapper } from '../../../navigation/navigationRef'
import { logError } from '../../../services/logging'
import { useIsScreenActive } from '../../../services/useIsScreenActive'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { useTutorialContext } from '../../tour/TutorialContext'
import { useDeliveryDateContext } from '../DeliveryDateContext'

/** Until the partner has taken over a new customer's data he names no day, and one can only turn to another shop. */
export function useMissingDatesPopup() {
  const route = useRoute()
  const { showPopup } = usePopupContext(['showPopup'])
  const { merchantHasDeliveryDates } = useMerchantContext(['merchantHasDeliveryDates'])
  const days = useDeliveryDateContext(['deliveryDatesCompleted', 'hasDeliveryDates'])
  const isTourShown = useTutorialContext(['visible']).visible
  const areMissing =
    useIsScreenActive() && merchantHasDeliveryDates && days.deliveryDatesCompleted && !days.hasDeliveryDates

  const tell = useEffectEvent(() => {
    showPopup({
      id: POPUP_ID.MIREL_DATA_SYNC,
      title: translate('merchantHomeScreen.mirelDataSynchronizationPopup.title'),
      body: translate('merchantHomeScreen.mirelDataSynchronizationPopup.body'),
      actionButtonText: translate('global.ok'),
      onCloseCallback: NavigationWrapper.toMerchantSelector,
    })
    logError(`Data transmission pending. Delivery Dates are not available in ${route.name}`)
  })
  useEffect(() => {
    if (areMissing && !isTourShown) tell()
  }, [areMissing, isTourShown])
}

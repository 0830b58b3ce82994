import { NavigationWrapper } from '../../navigation/navigationRef'
import { Routes } from '../../navigation/routes'
import { isAndroidUnder13 } from '../../services/platformFlags'
import { Storage } from '../../services/storage'
import { usePersistentState } from '../../services/usePersistentState'
import { useNotificationPermission } from './notificationPermission'
import { useReminderRecipient } from './useReminderRecipient'

/** The offer to be reminded of deadlines. It is made once on a device, whoever is signed in. */
export function useOrderReminder() {
  const [isSeen, setIsSeen] = usePersistentState(Storage.Keys.IS_ORDER_REMINDER_BOTTOM_SHEET_SEEN, false)
  const userId = useReminderRecipient()
  // older Androids have no dialog that asks
  const canAsk = useNotificationPermission() === 'denied' && !isAndroidUnder13
  return {
    isReminderDue: !isSeen && userId !== undefined && canAsk,
    offerReminder() {
      setIsSeen(true)
      NavigationWrapper.navigationRef?.navigate(Routes.ORDER_REMINDER_BOTTOM_SHEET)
    },
  }
}

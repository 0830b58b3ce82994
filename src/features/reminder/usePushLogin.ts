import { AnalyticsCore } from '@brenvo/analytics'
import { useEffect } from 'react'
import { onForeground } from '../../platform/appState'
import { onNotificationTap } from '../../platform/push'
import { useAnalyticsContext } from '../../services/AnalyticsContext'
import { useOfflineStatus } from '../../services/connection'
import { logInToPush } from '../../services/push'
import { logFailedCheck, useNotificationPermission } from './notificationPermission'
import { useReminderRecipient } from './useReminderRecipient'

/** Has reminders sent to this device whenever it may show them, wherever and whenever that was allowed. */
export function usePushLogin() {
  const { analytics } = useAnalyticsContext(['analytics'])
  const { isOffline } = useOfflineStatus()
  const userId = useReminderRecipient()
  const isAllowed = useNotificationPermission() === 'granted'

  useEffect(() => {
    if (!userId || !isAllowed || isOffline) return
    const logIn = () => void logInToPush(userId).catch(logFailedCheck)
    logIn()
    // the last try may have failed, and phones change their address
    return onForeground(logIn)
  }, [userId, isAllowed, isOffline])

  useEffect(() => {
    if (userId)
      return onNotificationTap(() => analytics?.track(AnalyticsCore.Events.clickOrderReminderNotification))
  }, [userId, analytics])
}

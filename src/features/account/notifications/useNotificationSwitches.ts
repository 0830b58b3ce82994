import { AnalyticsCore } from '@brenvo/analytics'
import {
  showNotificationBlocked,
  useDeleteBlockedUserNotification,
  useGetUserNotificationList,
  usePostBlockedUserNotification,
} from '../../../data/teamHooks'
import { useGetUserProfile } from '../../../data/userHooks'
import { useAnalyticsContext } from '../../../services/AnalyticsContext'
import { useOfflineStatus } from '../../../services/connection'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { reportFailure, useFailureReport } from '../failures'

export type NotificationSwitches = ReturnType<typeof useNotificationSwitches>

/** The kinds of notifications. A switch shows what the service has agreed to, or the change that is on its way. */
export function useNotificationSwitches() {
  const { analytics } = useAnalyticsContext(['analytics'])
  const { businessUnitDeliveryDates } = useMerchantContext(['businessUnitDeliveryDates'])
  const { isOffline } = useOfflineStatus()
  const userId = useGetUserProfile().data?.data?.id ?? ''
  const list = useGetUserNotificationList(userId)
  useFailureReport('ERROR -> ManageNotificationsScreen -> Getting UserNotificationList -> ', list.error)
  const block = usePostBlockedUserNotification()
  const unblock = useDeleteBlockedUserNotification()
  const changing = [block, unblock].find(change => change.isPending)?.variables?.notificationId

  const toggle = (notificationId: string, isOn: boolean) => {
    // the veil keeps fingers away, but not keys
    if (changing) return
    analytics?.track(AnalyticsCore.Events.clickOrderReminderToggle, {
      Activation: isOn,
      'Number of Delivery Days': businessUnitDeliveryDates.length,
    })
    const change = isOn ? unblock : block
    const name = isOn ? 'unBlockUserNotificationPermission' : 'blockUserNotificationPermission'
    change.mutate(
      { userId, notificationId },
      {
        onSuccess: () => showNotificationBlocked(userId, notificationId, !isOn),
        onError: error => reportFailure(`ERROR -> ${name} -> `, error),
      },
    )
  }

  return {
    switches: (list.data ?? []).map(({ id, attributes }) => ({
      id,
      kind: attributes.notificationType,
      isOn: id === changing ? unblock.isPending : !attributes.blocked,
    })),
    toggle,
    waitsForLine: isOffline && !list.data,
    isBusy: list.isFetching || changing !== undefined,
    hasFailed: list.isError,
    reload: () => {
      if (userId) void list.refetch()
    },
  }
}

import { useAtomValue } from 'jotai'
import { useEffect } from 'react'
import type { NotificationPermission } from '../../platform/notificationPermission'
import {
  onNotificationPermission,
  readNotificationPermission,
  requestNotificationsPermission,
} from '../../platform/push'
import { ATOM_IDS, atomWrapper, DefaultStoreHelper } from '../../services/atoms'
import { logError } from '../../services/logging'

const permissionAtom = atomWrapper<NotificationPermission | undefined>(
  undefined,
  ATOM_IDS.NOTIFICATION_PERMISSION,
)

const tell = (permission: NotificationPermission) =>
  DefaultStoreHelper.defaultStoreSetter(permissionAtom, permission)

export const logFailedCheck = (error: unknown) =>
  logError(`Something went wrong while checking notification permissions ${error}`)

const readAnew = (logFailure = logFailedCheck) => readNotificationPermission().then(tell, logFailure)

/** Whether the phone lets the app notify; nothing until the phone has said so. */
export function useNotificationPermission(logFailure = logFailedCheck) {
  useEffect(() => {
    void readAnew(logFailure)
    return onNotificationPermission(tell, logFailure)
  }, [logFailure])
  return useAtomValue(permissionAtom)
}

/** Asks the person. All who watch the permission hear his answer, and so a yes logs the device in. */
export async function askForNotifications() {
  await requestNotificationsPermission()
  await readAnew()
}

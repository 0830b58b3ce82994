import { type DeviceState, readDevice, watchDevice } from './devicePort'
import type { NotificationPermission } from './notificationPermission'
import { report } from './report'
import { setting } from './settings'

// The local services play the phone's permission; the page itself shows no notifications.

/** The phone's answer to a request reaches us a little later than the request's end. */
let isJustGranted = false

function toPermission({ notifications }: DeviceState): NotificationPermission {
  if (notifications === 'denied') return 'blocked'
  return notifications === 'granted' || isJustGranted ? 'granted' : 'denied'
}

export const readNotificationPermission = async () => toPermission(await readDevice())

export async function requestNotificationsPermission(): Promise<void> {
  await report(setting('PUSH_URL'), { action: 'request' }, setting('ONE_SIGNAL_APP_ID'))
  isJustGranted = true
}

/** Reports the permission whenever it may have changed. */
export const onNotificationPermission = (
  listener: (permission: NotificationPermission) => void,
  _onFailure: (error: unknown) => void,
) => watchDevice(device => listener(toPermission(device)))

export const onNotificationTap = (_listener: () => void) => () => undefined

export const readPushAddress = async (): Promise<string | undefined> => undefined

export const leavePushAddress = async (): Promise<void> => undefined

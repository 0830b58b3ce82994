import {
  addNotificationResponseReceivedListener,
  getDevicePushTokenAsync,
  getPermissionsAsync,
  type NotificationPermissionsStatus,
  requestPermissionsAsync,
  unregisterForNotificationsAsync,
} from 'expo-notifications'
import { Linking } from 'react-native'
import { onForeground } from './appState'
import type { NotificationPermission } from './notificationPermission'

const toPermission = ({ granted, canAskAgain }: NotificationPermissionsStatus): NotificationPermission => {
  if (granted) return 'granted'
  return canAskAgain ? 'denied' : 'blocked'
}

export const readNotificationPermission = async () => toPermission(await getPermissionsAsync())

/** Asks the person. Who has refused for good is led to the system's settings, the only place left to allow it. */
export async function requestNotificationsPermission(): Promise<void> {
  if ((await readNotificationPermission()) === 'blocked') await Linking.openSettings()
  else await requestPermissionsAsync()
}

/** Reports the permission whenever it may have changed: the system's dialog and settings both cover the app. */
export const onNotificationPermission = (
  listener: (permission: NotificationPermission) => void,
  onFailure: (error: unknown) => void,
) =>
  onForeground(() => {
    readNotificationPermission().then(listener, onFailure)
  })

export function onNotificationTap(listener: () => void): () => void {
  const subscription = addNotificationResponseReceivedListener(listener)
  return () => subscription.remove()
}

/** Where the push service reaches this phone. */
export const readPushAddress = async (): Promise<string | undefined> => (await getDevicePushTokenAsync()).data

/** Notifications that are still sent to the address find nobody. */
export const leavePushAddress = (): Promise<void> => unregisterForNotificationsAsync()

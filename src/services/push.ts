import { leavePushAddress, readPushAddress } from '../platform/push'
import { report } from '../platform/report'
import { oneSignalAppId, pushUrl } from './config'
import { currentSession } from './session'
import { registerSignOutStep } from './signIn'

/** Lets the service send this user's notifications to this device. */
export async function logInToPush(userId: string): Promise<void> {
  if (!pushUrl) return
  const session = currentSession()
  const address = await readPushAddress()
  if (session.ended) return
  await report(pushUrl, { action: 'login', userId, address }, oneSignalAppId)
}

async function logOutOfPush() {
  if (!pushUrl) return
  const address = await readPushAddress().catch(() => undefined)
  await Promise.all([report(pushUrl, { action: 'logout', address }, oneSignalAppId), leavePushAddress()])
}

registerSignOutStep('push service', logOutOfPush)

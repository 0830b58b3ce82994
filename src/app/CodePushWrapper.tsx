import { type ReactNode, useEffect, useSyncExternalStore } from 'react'
import { updater } from '../services/updates'
import { AppUpdateScreen } from './AppUpdateScreen'

/** Stands around the whole app: an update that downloads is shown in its place. */
export function CodePushWrapper({ children }: { children: ReactNode }) {
  const { downloading, completed, progress } = useSyncExternalStore(updater.subscribe, updater.getState)
  useEffect(updater.start, [])
  return downloading ? <AppUpdateScreen completed={completed} progress={progress} /> : children
}

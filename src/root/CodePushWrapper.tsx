import { type ReactNode, useEffect, useSyncExternalStore } from 'react'
import { updater } from '../services/updates'
import { AppUpdateScreen } from './AppUpdateScreen'

/** Wraps the whole app, and replaces it with the update screen while an update is being downloaded. */
export function CodePushWrapper({ children }: { children: ReactNode }) {
  const { downloading, completed, progress } = useSyncExternalStore(updater.subscribe, updater.getState)
  useEffect(updater.start, [])
  return downloading ? <AppUpdateScreen completed={completed} progress={progress} /> : children
}

import { useEffect } from 'react'
import { onForeground } from '../../platform/appState'
import { ConnectionStatus, connectionStatus, onConnectionChange } from '../../services/connection'
import { Storage } from '../../services/storage'
import { SPACING_10 } from '../../utils/constants'
import { Snackbar } from './Snackbar'
import { showSnackbar } from './snackbar'

const flag = Storage.Keys.OFFLINE_SNACKBAR_MESSAGE_SHOWN

function warnOnce() {
  const isOffline = connectionStatus() === ConnectionStatus.NO_INTERNET_CONNECTION
  if (!isOffline || Storage.getItem(flag) === 'shown') return
  const isShown = showSnackbar({
    frontText: 'offlineMode.frontWarning',
    text: 'offlineMode.warning',
    snackType: 'warning',
    duration: Snackbar.DURATION_MEDIUM,
    messageStyle: { fontFamily: 'Barlow-Regular' },
    innerContainerStyle: { paddingVertical: SPACING_10 },
    testID: 'offline-snackbar',
    onDismiss: () => Storage.setItem(flag, ''),
  })
  if (isShown) Storage.setItem(flag, 'shown')
}

/** Says once that the connection is gone, and again when the app is opened or loses it anew. */
export function useOfflineSnackbar() {
  useEffect(() => {
    // The app may have been closed while the warning was on screen; then nobody dismissed it.
    Storage.setItem(flag, '')
    warnOnce()
    const stopFollowing = onConnectionChange(warnOnce)
    const stopWatching = onForeground(warnOnce)
    return () => {
      stopFollowing()
      stopWatching()
    }
  }, [])
}

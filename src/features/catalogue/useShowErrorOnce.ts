import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import { showGenericError } from '@/components/snackbar/errorMessages'
import { statusOf } from '@/data/queryClient'
import { useOfflineStatus } from '@/services/connection'

/**
 * Shows a query's error while the screen is focused. A retry that fails with the same status shows nothing,
 * unless the device was offline in between. Expired tokens and lost connections are ignored, because the query
 * recovers from them by itself.
 */
export function useShowErrorOnce(error: unknown) {
  const { isOffline } = useOfflineStatus()
  const shouldShowError = useIsFocused() && Boolean(error) && !isOffline && statusOf(error) !== 401
  const last = useRef<{ error?: unknown; status?: string }>({})
  useEffect(() => {
    // back online, the error stays until the retry responds, so only a new one is shown
    if (!error || isOffline) last.current = { error }
    const status = `${statusOf(error)}`
    if (!shouldShowError || last.current.error === error || last.current.status === status) return
    last.current = { error, status }
    showGenericError()
  }, [shouldShowError, error, isOffline])
}

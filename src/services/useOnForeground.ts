import { useEffect, useEffectEvent } from 'react'
import { onForeground } from '../platform/appState'

/** Runs each time the app comes back to the front, for as long as the component is there. */
export function useOnForeground(callback: () => void) {
  const run = useEffectEvent(callback)
  useEffect(() => onForeground(() => run()), [])
}

import { useEffect, useState } from 'react'
import { NavigationWrapper } from './navigationRef'

const isReady = () => NavigationWrapper.navigationRef?.isReady() ?? false

/** Whoever navigates on its own right after the start waits until there is something to navigate. */
export function useIsNavigationReady() {
  const [isNavigationReady, setIsNavigationReady] = useState(isReady)
  useEffect(() => {
    if (isNavigationReady) return
    const timer = setInterval(() => setIsNavigationReady(isReady()), 200)
    return () => clearInterval(timer)
  }, [isNavigationReady])
  return { isNavigationReady }
}

import type { Properties } from '@brenvo/analytics'
import { useEffect, useRef } from 'react'
import type { RouteName } from '../navigation/routes'
import { useAnalyticsContext } from './AnalyticsContext'
import { ScreenNameToPageNameMap } from './pageNames'
import { useIsScreenActive } from './useIsScreenActive'

type Input = {
  screenName: RouteName
  /** The event to report and what belongs to it; as a function if that takes some work. */
  params?: [event: string, properties?: Properties | (() => Properties)]
  /** While what belongs to the event still loads. */
  isTrackingPaused?: boolean
}

/** Reports a screen once each time it becomes visible, as soon as everything for the event is there. */
export function useTrackScreen({ screenName, params, isTrackingPaused }: Input) {
  const { analytics } = useAnalyticsContext(['analytics'])
  const isVisible = useIsScreenActive()
  const isReported = useRef(false)

  // after every drawing: a paused screen reports with the first one that has it all
  useEffect(() => {
    if (!isVisible) isReported.current = false
    if (!isVisible || isReported.current) return
    analytics?.setGlobalProperties({ 'Screen Name': ScreenNameToPageNameMap[screenName] })
    if (!params || isTrackingPaused) return
    const [event, properties] = params
    analytics?.track(event, typeof properties === 'function' ? properties() : properties)
    isReported.current = true
  })
}

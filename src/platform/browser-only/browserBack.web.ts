import { pressBack } from '@brenvo/design-system/src/platform/backButton'

const TOP = 'top'

/**
 * Lets the browser's back button act as the phone's. For this, the app has two history entries. The button leads from
 * the top one to the other, and this returns to the top, or leaves the app if `goBack` returns false.
 */
export function connectBrowserBack(goBack: () => boolean) {
  const handleClick = () => {
    // browsers skip entries that were added without a click
    if (history.state !== TOP) history.pushState(TOP, '')
  }
  const handleHistory = ({ state }: PopStateEvent) => {
    if (state === TOP) return
    if (pressBack() || goBack()) history.forward()
    else history.back()
  }
  addEventListener('click', handleClick, { capture: true })
  addEventListener('popstate', handleHistory)
  return () => {
    removeEventListener('click', handleClick, { capture: true })
    removeEventListener('popstate', handleHistory)
  }
}

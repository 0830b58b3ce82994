import type { ReactNode } from 'react'
import { Platform } from 'react-native'
import { FullWindowOverlay } from 'react-native-screens'

/** The screens below stay within reach of screen readers. */
const overlay = { unstable_accessibilityContainerViewIsModal: false }

/**
 * iOS shows sheets above everything that the app's root draws. What must stand over them goes in here. It covers only
 * the sheets that are open when it is mounted, so mount it when there is something to show.
 */
export function AboveScreens({ children }: { children: ReactNode }) {
  if (Platform.OS !== 'ios') return children
  return <FullWindowOverlay {...overlay}>{children}</FullWindowOverlay>
}

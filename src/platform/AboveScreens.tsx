import type { ReactNode } from 'react'
import { Platform } from 'react-native'
import { FullWindowOverlay } from 'react-native-screens'

/** iOS shows sheets above everything that the app's root draws. What must stand over them goes in here. */
export function AboveScreens({ children }: { children: ReactNode }) {
  if (Platform.OS !== 'ios') return children
  return <FullWindowOverlay unstable_accessibilityContainerViewIsModal={false}>{children}</FullWindowOverlay>
}

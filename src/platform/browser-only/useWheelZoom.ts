import type { ComponentRef, RefObject } from 'react'
import type { View } from 'react-native'

/** Does nothing on phones, where the user pinches. */
export function useWheelZoom(
  _area: RefObject<ComponentRef<typeof View> | null>,
  _onZoom: (factor: number) => void,
) {}

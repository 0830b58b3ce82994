import type { ComponentRef, RefObject } from 'react'
import type { View } from 'react-native'

/** Phones have no wheel: there two fingers pinch. */
export function useWheelZoom(
  _area: RefObject<ComponentRef<typeof View> | null>,
  _onZoom: (factor: number) => void,
) {}

import type { ComponentType, ReactNode } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'

type Picture = ComponentType<{ width: string; height: string; preserveAspectRatio: string }>

type Props = {
  loading: boolean
  /** Drawn in place of the children while they load. */
  background?: Picture
  preserveAspectRatio?: string
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** A picture of the screen until the screen itself is there. */
export function ScreenLoadingOverlay({
  loading,
  background: Background,
  preserveAspectRatio = 'xMaxYMin slice',
  style,
  children,
}: Props) {
  if (!loading) return children
  return (
    <View aria-busy style={style}>
      {Background && <Background width="100%" height="100%" preserveAspectRatio={preserveAspectRatio} />}
    </View>
  )
}

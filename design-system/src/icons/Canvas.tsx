import type { ComponentProps } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import Svg from 'react-native-svg'

export type CanvasProps = Omit<ComponentProps<typeof Svg>, 'style'> & { style?: StyleProp<ViewStyle> }

/** What drawings are drawn on. It takes the style of any view, and long texts beside it don't squeeze it. */
export const Canvas = ({ style, ...rest }: CanvasProps) => (
  <Svg {...rest} style={[{ flexShrink: 0 }, style] as never} />
)

import type { ComponentProps } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import Svg from 'react-native-svg'

export type CanvasProps = Omit<ComponentProps<typeof Svg>, 'style'> & { style?: StyleProp<ViewStyle> }

/** What drawings are drawn on. It takes the style of any view, on every platform. */
export const Canvas = ({ style, ...rest }: CanvasProps) => <Svg {...rest} style={style as never} />

import type { ReactElement } from 'react'
import { Path } from 'react-native-svg'
import { colors } from '../tokens/colors'
import { Canvas, type CanvasProps } from './Canvas'

export type IconProps = Omit<CanvasProps, 'width' | 'height' | 'color' | 'fill' | 'strokeWidth'> & {
  width?: number
  height?: number
  /** Lines and solid shapes. */
  color?: string
  /** The inner areas, or the marks on a solid shape. */
  fill?: string
  /** In px, whatever the icon's size. */
  strokeWidth?: number
}
export type IconComponent = (props: IconProps) => ReactElement

type Drawing = {
  lines?: string
  solid?: string
  /** Lies under the lines and is only seen when the icon is given a `fill`. */
  area?: string
  marks?: string
}

const BOX = 24

/** An icon of 24 by 24 that is drawn in `ownColor` until it is given a colour. */
export const createIcon =
  (drawing: Drawing, ownColor?: string): IconComponent =>
  props => <Icon ownColor={ownColor} {...props} drawing={drawing} />

/** Lines stay equally strong at every size. */
function Icon({
  drawing: { lines, solid, area, marks },
  ownColor,
  width,
  height,
  color,
  fill,
  strokeWidth = 1.75,
  ...rest
}: IconProps & { drawing: Drawing; ownColor?: string }) {
  const size = width ?? height ?? BOX
  const main = color || ownColor || (area && fill) || colors.text.static.base
  const line = {
    fill: 'none',
    strokeWidth: (strokeWidth * BOX) / size,
    strokeLinecap: 'round',
    strokeLinejoin: 'round',
  } as const
  return (
    <Canvas width={size} height={height ?? size} viewBox={`0 0 ${BOX} ${BOX}`} {...rest}>
      {area && fill ? <Path d={area} fill={fill} /> : null}
      {solid ? <Path d={solid} fill={main} /> : null}
      {lines ? <Path d={lines} stroke={main} {...line} /> : null}
      {marks ? <Path d={marks} stroke={fill ?? (solid ? colors.white : main)} {...line} /> : null}
    </Canvas>
  )
}

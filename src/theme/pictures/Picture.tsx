import { Canvas, colors } from '@brenvo/design-system'
import type { ComponentProps, ReactElement, ReactNode } from 'react'
import { Circle, G } from 'react-native-svg'

type PictureProps = Omit<ComponentProps<typeof Canvas>, 'viewBox'>
export type PictureComponent = (props: PictureProps) => ReactElement

/** A drawing with a size of its own. With one side given the other follows. */
export function Picture({ size: [w, h], width, height, ...rest }: PictureProps & { size: [number, number] }) {
  const drawnWidth = width ?? (typeof height === 'number' ? (height * w) / h : w)
  const drawnHeight = height ?? (typeof width === 'number' ? (width * h) / w : h)
  return <Canvas {...rest} width={drawnWidth} height={drawnHeight} viewBox={`0 0 ${w} ${h}`} />
}

type ScreenPictureProps = PictureProps & { growsUpwards?: boolean }

/** A drawing behind a whole screen. Its 390 by 844 are always seen; screens of other shapes see more ground. */
export function ScreenPicture({ growsUpwards, width, height, ...rest }: ScreenPictureProps) {
  const scale = Math.min(Number(width) / 390, Number(height) / 844)
  const [w, h] = [Number(width) / scale, Number(height) / scale]
  const top = growsUpwards ? 844 - h : 0
  return <Canvas {...rest} width={width} height={height} viewBox={`${195 - w / 2} ${top} ${w} ${h}`} />
}

export type Place = { x: number; y: number; turn?: number; scale?: number }

/** Puts a thing, drawn around its own middle, somewhere in a picture. */
export const Put = ({ x, y, turn = 0, scale = 1, children }: Place & { children: ReactNode }) => (
  <G transform={`translate(${x} ${y}) rotate(${turn}) scale(${scale})`}>{children}</G>
)

export type Dot = [x: number, y: number, radius: number, color: 'melon' | 'yellow' | 'green']

/** The confetti around a still life. */
export const Dots = ({ at }: { at: Dot[] }) =>
  at.map(([x, y, r, color]) => <Circle key={`${x} ${y}`} cx={x} cy={y} r={r} fill={colors[color][50]} />)

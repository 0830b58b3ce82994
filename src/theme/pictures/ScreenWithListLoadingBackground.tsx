import { Canvas, colors, Shimmer } from '@brenvo/design-system'
import { StyleSheet, View } from 'react-native'
import { G, Path, Rect } from 'react-native-svg'
import type { PictureComponent } from './Picture'

const ROW = 213
const ROWS = [0, 1, 2, 3, 4, 5]

/** A product row's picture, name, list button and its two sales units with their prices. */
const shapes = [
  [16, 12, 80, 92],
  [108, 24, 150, 16],
  [108, 48, 72, 14],
  [348, 24, 20, 16],
  [16, 114, 124, 12],
  [16, 134, 88, 10],
  [204, 122, 48, 14],
  [334, 112, 40, 40],
  [16, 162, 108, 12],
  [16, 182, 96, 10],
  [204, 170, 48, 14],
  [334, 160, 40, 40],
] as const

/** Stands where a list will be: grey shapes of the rows' final size, so that nothing jumps. */
export const ScreenWithListLoadingBackground: PictureComponent = ({ width, height, ...rest }) => (
  <View style={[styles.area, { width, height } as object]}>
    <Canvas {...rest} width={width} height={height} viewBox={`0 0 390 ${ROW * ROWS.length}`}>
      {ROWS.map(row => (
        <G key={row} transform={`translate(0 ${row * ROW})`}>
          {shapes.map(([x, y, w, h]) => (
            <Rect key={`${x} ${y}`} x={x} y={y} width={w} height={h} rx={4} fill={colors.smoke[100]} />
          ))}
          <Path d={`M16 ${ROW - 0.5}H374`} stroke={colors.smoke[100]} />
        </G>
      ))}
    </Canvas>
    <Shimmer />
  </View>
)

const styles = StyleSheet.create({ area: { overflow: 'hidden' } })

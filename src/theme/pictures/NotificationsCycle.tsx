import { colors } from '@brenvo/design-system'
import { Circle, Ellipse, Path, Rect } from 'react-native-svg'
import { Dots, Picture, type PictureComponent } from './Picture'

const { plum, yellow } = colors

/** A bell as on a reception desk, for notifications. */
export const NotificationsCycle: PictureComponent = props => (
  <Picture size={[240, 210]} {...props}>
    <Circle cx={120} cy={104} r={92} fill={plum[5]} />
    <Ellipse cx={120} cy={190} rx={88} ry={7} fill={plum[10]} />
    <Path
      d="M120 14V38M77 25L89 46M163 25L151 46"
      stroke={yellow[50]}
      strokeWidth={7}
      strokeLinecap="round"
    />
    <Rect x={114} y={72} width={12} height={20} fill={plum[30]} />
    <Rect x={103} y={59} width={34} height={16} rx={8} fill={plum[40]} />
    <Path d="M52 158C52 118 80 88 120 88S188 118 188 158z" fill={yellow[50]} />
    <Path d="M52 158C52 118 80 88 120 88C95 100 84 126 84 158z" fill={yellow[30]} />
    <Path d="M64 164H176V180A10 10 0 0 1 166 190H74A10 10 0 0 1 64 180z" fill={plum[40]} />
    <Rect x={40} y={156} width={160} height={15} rx={7.5} fill={plum[30]} />
    <Dots
      at={[
        [26, 56, 5, 'melon'],
        [18, 118, 4, 'green'],
        [208, 36, 4, 'green'],
        [224, 100, 6, 'melon'],
        [44, 22, 4, 'yellow'],
      ]}
    />
  </Picture>
)

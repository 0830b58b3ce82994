import type { ReactNode } from 'react'
import { Pressable, type StyleProp, type ViewStyle } from 'react-native'
import { HOLD_AFTER, type Step, type Stepper } from './createStepper'

type Props = {
  step: Step
  stepper: Pick<Stepper, 'tap' | 'hold' | 'release'>
  disabled?: boolean
  'aria-label': string
  testID: string
  style: StyleProp<ViewStyle>
  children: ReactNode
}

/** Counts at each tap, and on its own while a finger stays down. The number is the answer: it doesn't fade. */
export const StepButton = ({ step, stepper, ...rest }: Props) => (
  <Pressable
    role="button"
    {...rest}
    {...inBrowsers}
    delayLongPress={HOLD_AFTER}
    onPress={() => stepper.tap(step)}
    onLongPress={() => stepper.hold(step)}
    onPressOut={stepper.release}
  />
)

/** They would wait for a moment before a press counts as one. */
const inBrowsers = { delayPressIn: 0 }

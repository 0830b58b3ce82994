import { colors } from '../../tokens/colors'

type State = { disabled?: boolean | null; error?: boolean }

/** What boxes and circles are drawn in: disabled wins over an error. */
export const markColor = ({ disabled, error }: State) =>
  disabled
    ? colors.text.disabled.dark
    : error
      ? colors.surface.errorStrong.default
      : colors.surface.secondary.default

/** What their labels are written in: an error wins. */
export const labelColor = ({ disabled, error }: State) =>
  error ? colors.surface.errorStrong.default : disabled ? colors.text.disabled.dark : colors.text.static.base

/** The information icon beside them. */
export const infoColors = (disabled?: boolean | null) => ({
  fill: colors.text.secondary.default,
  color: disabled ? colors.text.disabled.dark : colors.text.secondary.default,
})

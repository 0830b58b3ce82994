import { NON_BREAKING_HYPHEN, NON_BREAKING_SPACE } from '@brenvo/design-system'
import { deviceFacts } from '../../../platform/deviceFacts'

/** "3.4.0 - hotfix-3 (345)", in one piece. The label is that of an update that came over the air. */
export const getFullAppVersion = (label?: string | null) =>
  [
    deviceFacts.appVersion,
    ...(label ? [NON_BREAKING_HYPHEN, label] : []),
    `(${deviceFacts.buildNumber})`,
  ].join(NON_BREAKING_SPACE)

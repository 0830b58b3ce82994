import { NON_BREAKING_SPACE } from '@brenvo/design-system'

/** A centred sentence doesn't end with a single word on a line of its own. */
export const joinLastWords = (sentence: string) => sentence.replace(/ (\S+)$/, `${NON_BREAKING_SPACE}$1`)

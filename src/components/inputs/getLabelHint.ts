import { isAndroid } from '@/services/platformFlags'

/**
 * Repeats the label of a text field as its hint. Once there is a text, Android's screen reader leaves the label out,
 * except in hidden passwords. It says the hint, unless that is the same as the label.
 */
export const getLabelHint = (label: string | undefined, text: string) =>
  isAndroid && label && text ? `${label}.` : undefined

import { createRef, type ReactElement } from 'react'
import type { TextValues } from '../../i18n/lookup'
import type { TextKey } from '../../i18n/texts/german'
import type { SnackbarLook } from './SnackbarBox'

export type SnackbarConfig = Omit<SnackbarLook, 'text' | 'frontText'> & {
  /** A text key, or something that is drawn as it is. */
  text?: TextKey | ReactElement
  /** A text that exists in one language only, such as an answer of a service. */
  textWithoutTranslation?: string
  /** Comes before the text, in the same line. */
  frontText?: TextKey | ReactElement
  /** One of the durations of `Snackbar`; the short one if there is none. */
  duration?: number
  /** Whether the message must keep clear of the tab bar, as it does unless this is false. */
  screenWithTabbar?: boolean
  /** Runs once, however the message ends. */
  onDismiss?: () => void
}

export type SnackbarHost = { show: (config: SnackbarConfig, values?: TextValues) => void }

export const snackbarRef = createRef<SnackbarHost>()

/** Tells the person something, from anywhere in the app. Gives false while nothing can show it. */
export function showSnackbar(config: SnackbarConfig, values?: TextValues): boolean {
  snackbarRef.current?.show(config, values)
  return Boolean(snackbarRef.current)
}

import { createRef, type ReactElement } from 'react'
import type { TextValues } from '../../i18n/lookup'
import type { TextKey } from '../../i18n/texts/german'
import type { SnackbarProps } from './Snackbar'

export type SnackbarConfig = Partial<
  Omit<SnackbarProps, 'text' | 'frontText' | 'visible' | 'wrapperStyle'>
> & {
  /** A text key, or something that is drawn as it is. */
  text?: TextKey | ReactElement
  /** A text that exists in one language only, such as an answer of a service. */
  textWithoutTranslation?: string
  /** Comes before the text, in the same line. */
  frontText?: TextKey | ReactElement
  /** Whether the message must keep clear of the tab bar. */
  screenWithTabbar?: boolean
}

export type SnackbarHost = { show: (config: SnackbarConfig, values?: TextValues) => void }

export const snackbarRef = createRef<SnackbarHost>()

/** Tells the person something, from anywhere in the app. */
export function showSnackbar(config: SnackbarConfig, values?: TextValues) {
  snackbarRef.current?.show(config, values)
}

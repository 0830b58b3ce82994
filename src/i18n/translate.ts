import type { LookupOptions, TextInstance } from './lookup'
import type { TextKey } from './texts/german'

export type AppTexts = TextInstance<TextKey>

/** The texts made last. Empty only until the first ones exist; signing out leaves them. */
export const i18nRef: { current: AppTexts | undefined } = { current: undefined }

/**
 * The text of a key in the language of this moment: for snackbars, error helpers, handlers, tables built on use.
 *
 * In a component take `i18n` from `useAppTranslations(['i18n'])` and call `i18n.t('…')`. React Compiler works a
 * `translate('…')` out once per mounted component, which then keeps its language after a change.
 */
export function translate(key: TextKey, options?: LookupOptions): string
export function translate(key: string, options: LookupOptions & { defaultValue: string }): string
export function translate(key: string, options?: LookupOptions): string {
  return i18nRef.current?.t(key as TextKey, options) ?? ''
}

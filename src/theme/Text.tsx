import type { ComponentProps } from 'react'
import { Text as NativeText } from 'react-native'
import { type TextVariant, textStyles } from './textStyles'

export type TextProps = ComponentProps<typeof NativeText> & { variant?: TextVariant }

/** A text of the app in one of its text styles. */
export function Text({ variant, style, ...rest }: TextProps) {
  return <NativeText allowFontScaling={false} {...rest} style={[variant && textStyles[variant], style]} />
}

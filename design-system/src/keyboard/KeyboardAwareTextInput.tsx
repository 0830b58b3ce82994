import type { ComponentProps } from 'react'
import { TextInput } from 'react-native'
import { focusChannel } from './focusChannel'

/** A text field that a `KeyboardAwareScrollView` around it keeps above the keyboard. */
export function KeyboardAwareTextInput({ onFocus, ...rest }: ComponentProps<typeof TextInput>) {
  return (
    <TextInput
      allowFontScaling={false}
      {...rest}
      onFocus={event => {
        onFocus?.(event)
        focusChannel.publish()
      }}
    />
  )
}

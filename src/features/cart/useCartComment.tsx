import { KeyboardAwareScrollView } from '@brenvo/design-system'
import { type ComponentProps, useState } from 'react'
import type { ScrollViewProps, ViewStyle } from 'react-native'
import { useFocus } from '../../components/hooks/useFocus'
import type { CartComment } from './CartComment'

/** Browsers bring the line that is typed into view, and know nothing of the button that floats there. */
const aboveButton = { scrollPaddingBottom: 128 } as ViewStyle

/** What the person writes with his order, in a list that keeps the field above the keyboard. */
export function useCartComment({ isReference }: { isReference: boolean }) {
  const [comment, setComment] = useState('')
  const [isRefused, setIsRefused] = useState(false)
  const { populateFieldRefs, populateFieldHeights, getHeightOfTheCurrentlyFocusedField } = useFocus()
  // another function would be another scroll view, and the field in it would lose the keyboard
  const [renderScrollView] = useState(() => (props: ScrollViewProps) => (
    <KeyboardAwareScrollView
      {...props}
      style={[props.style, aboveButton]}
      getHeightOfTheCurrentlyFocusedField={getHeightOfTheCurrentlyFocusedField}
    />
  ))
  const field: ComponentProps<typeof CartComment> = {
    ref: input => populateFieldRefs(input, 0),
    onLayout: event => populateFieldHeights(event, 0),
    value: comment,
    isReference,
    isRefused,
    onChange(text) {
      setComment(text)
      setIsRefused(false)
    },
  }
  return { comment, field, refuseComment: () => setIsRefused(true), renderScrollView }
}

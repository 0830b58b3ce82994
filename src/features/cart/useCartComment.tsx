import { KeyboardAwareScrollView } from '@brenvo/design-system'
import { type ComponentProps, useState } from 'react'
import { useFocus } from '../../components/hooks/useFocus'
import type { CartComment } from './CartComment'

/** What the person writes with his order, in a list that keeps the field above the keyboard. */
export function useCartComment({ isReference }: { isReference: boolean }) {
  const [comment, setComment] = useState('')
  const [isRefused, setIsRefused] = useState(false)
  const { populateFieldRefs, populateFieldHeights, getHeightOfTheCurrentlyFocusedField } = useFocus()
  // another function would be another scroll view, and the field in it would lose the keyboard
  const [renderScrollView] = useState(() => (props: object) => (
    <KeyboardAwareScrollView
      {...props}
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

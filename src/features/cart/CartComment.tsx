import { type Ref, useState } from 'react'
import type { LayoutChangeEvent } from 'react-native'
import { FormInput, type FormInputHandle } from '../../components/inputs/FormInput'
import { useAppTranslations } from '../../i18n/TranslationContext'
import { TEXT_INPUT_MAX_LENGTH } from '../../utils/constants'

type Props = {
  ref: Ref<FormInputHandle>
  value: string
  /** The partner wholesaler takes a short reference, others read a message. */
  isReference: boolean
  isRefused: boolean
  onChange: (text: string) => void
  onLayout: (event: LayoutChangeEvent) => void
}

const MIN_HEIGHT = 110
/** Around the text. */
const ROOM = 50

/** What goes with the order. The box grows with its text. */
export function CartComment({ ref, value, isReference, isRefused, onChange, onLayout }: Props) {
  const { i18n } = useAppTranslations(['i18n'])
  const [height, setHeight] = useState(MIN_HEIGHT)
  return (
    <FormInput
      ref={ref}
      testID="cart-comment"
      label={i18n.t(isReference ? 'cartListScreen.referenceMessage' : 'cartListScreen.message')}
      value={value}
      onChangeText={onChange}
      maxLength={TEXT_INPUT_MAX_LENGTH[isReference ? 'thirtyFive' : 'twoHundredThirtyThree']}
      showError={isRefused}
      multiline
      autoCapitalize="none"
      scrollEnabled={false}
      textAlignVertical="top"
      containerStyle={{ height }}
      onContentSizeChange={({ nativeEvent }) =>
        setHeight(Math.max(MIN_HEIGHT, nativeEvent.contentSize.height + ROOM))
      }
      onLayout={onLayout}
    />
  )
}

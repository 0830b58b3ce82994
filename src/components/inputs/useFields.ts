import { useState } from 'react'
import { useAppTranslations } from '../../i18n/TranslationContext'
import type { TextKey } from '../../i18n/texts/german'
import { useFocus } from '../hooks/useFocus'
import type { FormInputProps } from './FormInput'

/** What is always true of a field. What changes, its error for instance, is said where it is drawn. */
export type Field = Omit<FormInputProps, 'value' | 'label'> & {
  label: TextKey
  isOptional?: true
  /** `maxLength` limits only the typing: a loaded text may be sent back, however long it is. */
  mayStartLonger?: true
}

/** The fields of a form, in the order in which the keyboard's key goes through them. */
export type Fields<Name extends string> = Record<Name, Field>

type Inputs<Name extends string> = {
  values: Record<Name, string>
  onChange: (name: Name, text: string) => void
  /** The key of the last field. */
  onDone: () => void
  /** All of them. */
  disabled?: boolean
}

/** Gives each field of a table all its props: `<ScreenContainer {...frame}>` and `<FormInput {...field('zip')} />`. */
export function useFields<Name extends string>(
  fields: Fields<Name>,
  { values, onChange, onDone, disabled }: Inputs<NoInfer<Name>>,
) {
  const { i18n } = useAppTranslations(['i18n'])
  const focus = useFocus()
  const names = Object.keys(fields)

  const field = (name: Name): FormInputProps => {
    const { label, isOptional: _, mayStartLonger: __, ...own } = fields[name] as Field
    const index = names.indexOf(name)
    const isLast = index === names.length - 1
    return {
      ref: input => focus.populateFieldRefs(input, index),
      onLayout: event => focus.populateFieldHeights(event, index),
      label: i18n.t(label),
      value: values[name],
      disabled,
      onChangeText: text => onChange(name, text),
      returnKeyType: isLast ? 'done' : 'next',
      // the keyboard stays where it is from one field to the next
      submitBehavior: isLast ? 'blurAndSubmit' : 'submit',
      onSubmitEditing: () => (isLast ? onDone() : focus.focusNextField()),
      ...own,
    }
  }
  const { getHeightOfTheCurrentlyFocusedField } = focus
  return { field, frame: { isKeyboardAware: true, getHeightOfTheCurrentlyFocusedField } }
}

/**
 * The texts of a form that keeps them itself. A field shows its `start`, also one that is loaded later, until somebody
 * types into it. What is chosen, not typed, may stand in the table too. With `startsAnew`, another `start` takes
 * the place of what was typed as well.
 */
export function useFieldValues<Name extends string>(
  fields: Record<Name, Partial<Field>>,
  start: Partial<Record<NoInfer<Name>, string | null>> = {},
  { startsAnew = false } = {},
) {
  const names = Object.keys(fields) as Name[]
  const [typed, setTyped] = useState<Partial<Record<Name, string>>>({})
  const startOf = (name: Name) => start[name] ?? ''
  const startTexts = JSON.stringify(names.map(startOf))
  const [typedOver, setTypedOver] = useState(startTexts)
  if (startsAnew && typedOver !== startTexts) {
    setTypedOver(startTexts)
    setTyped({})
  }
  const values = Object.fromEntries(names.map(name => [name, typed[name] ?? startOf(name)])) as Record<
    Name,
    string
  >
  // nobody can type too much, but a loaded text may be too long
  const fits = (name: Name) => {
    const { isOptional, mayStartLonger, maxLength = Number.POSITIVE_INFINITY } = fields[name]
    return (isOptional || values[name] !== '') && (mayStartLonger || values[name].length <= maxLength)
  }
  return {
    values,
    onChange: (name: Name, text: string) => setTyped(before => ({ ...before, [name]: text })),
    isValid: names.every(fits),
    isChanged: names.some(name => values[name] !== startOf(name)),
  }
}

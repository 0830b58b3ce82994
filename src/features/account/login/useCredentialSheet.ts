import { useState } from 'react'
import type { FormInputProps } from '../../../components/inputs/FormInput'
import { type Fields, useFieldValues } from '../../../components/inputs/useFields'
import { showSnackbar } from '../../../components/snackbar/snackbar'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import type { TextKey } from '../../../i18n/texts/german'
import { useStepSheet } from '../steps/useStepSheet'
import { type Errors, findRefusal, type Refusal } from './credentialRules'

type Form<Name extends string> = {
  fields: Fields<Name>
  refusals: Refusal<NoInfer<Name>>[]
  /** For a failure that is none of them. */
  unexpected: TextKey
  /** The messages that stay when somebody types into a field. */
  afterTyping: (errors: Errors<Name>, name: Name) => Errors<Name>
  send: (values: Record<Name, string>) => Promise<unknown>
}

export const PASSWORD_FIELD = { type: 'password', autoCapitalize: 'none', returnKeyType: 'done' } as const

/** What the changes of address and password share: fields over several steps, and messages under them. */
export function useCredentialSheet<Name extends string>({
  fields,
  refusals,
  unexpected,
  afterTyping,
  send,
}: Form<Name>) {
  const { i18n } = useAppTranslations(['i18n'])
  const { values, onChange } = useFieldValues(fields)
  const [errors, setErrors] = useState<Errors<Name>>({})
  const flow = useStepSheet({
    send: () => send(values),
    onFailure(error, goTo) {
      const refusal = findRefusal(refusals, error.body)
      if (!refusal) return showSnackbar({ snackType: 'error', text: unexpected })
      if (refusal.errors) setErrors(refusal.errors)
      if (refusal.step !== undefined) goTo(refusal.step)
    },
  })

  const field = (name: Name): FormInputProps => {
    const error = errors[name]
    return {
      ...fields[name],
      testID: `${name}-input`,
      label: i18n.t(fields[name].label),
      value: values[name],
      error: error && i18n.t(error),
      showError: Boolean(error),
      onChangeText(text) {
        onChange(name, text)
        setErrors(before => afterTyping(before, name))
      },
    }
  }
  return { flow, field, values, setErrors }
}

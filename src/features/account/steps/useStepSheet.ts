import { useState } from 'react'
import { useSubmit } from '../../../components/hooks/useSubmit'
import { useSheetScreen } from '../../../components/sheets/useSheetScreen'
import type { ServiceError } from '../../../data/queryClient'

type Request = {
  send: () => Promise<unknown>
  /** Shows what went wrong, if need be on an earlier step. */
  onFailure: (error: ServiceError, goTo: (step: number) => void) => void
  /** As the sheet begins to close. */
  onSuccess?: () => void
  /** In its place, when the sheet is covered or gone. */
  onLateSuccess?: () => void
}

/** A sheet of a few steps that ends in one request, and closes when that has worked: `<StepSheet flow={flow}>`. */
export function useStepSheet({ send, onFailure, onSuccess, onLateSuccess }: Request) {
  const [step, goTo] = useState(0)
  const { sheet, close } = useSheetScreen()
  const form = useSubmit({
    send,
    onSuccess() {
      onSuccess?.()
      close()
    },
    onLateSuccess() {
      onLateSuccess?.()
      close()
    },
    onFailure: error => onFailure(error as ServiceError, goTo),
  })
  return { sheet, close, step, goTo, next: () => goTo(step + 1), submit: form.submit, button: form.button }
}

export type StepFlow = ReturnType<typeof useStepSheet>

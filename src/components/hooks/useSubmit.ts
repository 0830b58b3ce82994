import { useNavigation } from '@react-navigation/native'
import { useRef } from 'react'
import { SessionOver } from '../../data/runChange'
import type { TextKey } from '../../i18n/texts/german'
import { logError } from '../../services/logging'
import { currentSession } from '../../services/session'
import { showGenericError } from '../snackbar/errorMessages'
import { useConfirmBack } from './useConfirmBack'
import { useIsShown } from './useIsShown'
import { useStableHandlers } from './useStableHandlers'
import { useStateWithAwait } from './useStateWithAwait'

type Form<Args extends unknown[], Answer> = {
  /** While it is false, neither the button nor the keyboard's key sends. */
  isValid?: boolean
  /** Leaving asks first, unless the form has been submitted. */
  isChanged?: boolean
  /** In place of "Discard changes?". */
  question?: { title: TextKey; message: TextKey }
  /** For a form to which people may come back, and send it again. */
  isRepeatable?: boolean
  /** The request, and all that must follow it wherever the person is by then. It fails when the form has failed. */
  send: (...args: Args) => Promise<Answer>
  /** Moves the person on, so it runs only while the form is in front. If it fails, so has the form. */
  onSuccess?: (answer: Answer) => unknown
  /** In its place, when the form is covered or gone: it may say that it worked, no more. */
  onLateSuccess?: (answer: Answer) => unknown
  /** Shows what went wrong. Whoever has left the form gets the general message instead. */
  onFailure: (error: unknown, form: { isInFront: boolean }) => void
}

/**
 * Sends a form once: from the first press on it is shut, and only a failure opens it again.
 * `<Button {...form.button} />`, and `form.submit` for the keyboard's key.
 */
export function useSubmit<Args extends unknown[], Answer>({
  isValid = true,
  isChanged = false,
  question,
  isRepeatable = false,
  send,
  ...handlers
}: Form<Args, Answer>) {
  const navigation = useNavigation()
  const on = useStableHandlers(handlers)
  const [stage, setStage] = useStateWithAwait<'open' | 'sending' | 'sent'>('open')
  useConfirmBack(isChanged && stage === 'open', question?.title, question?.message)

  /** A second tap may come before the first one is drawn. */
  const isShut = useRef(false)
  const reopen = () => {
    isShut.current = false
    void setStage('open')
  }
  const isShown = useIsShown()

  const submit = async (...args: Args) => {
    if (!isValid || isShut.current) return
    isShut.current = true
    const session = currentSession()
    const isForgotten = () => session.ended && !isShown()
    const run = async () => {
      // the question before leaving must be off by the time a success leaves
      await setStage('sending')
      const answer = await send(...args)
      if (isForgotten()) return
      await (navigation.isFocused() ? on.onSuccess : on.onLateSuccess)?.(answer)
      if (isRepeatable) reopen()
      else void setStage('sent')
    }
    await run().catch(error => {
      reopen()
      if (error instanceof SessionOver || isForgotten()) return
      if (isShown()) return on.onFailure(error, { isInFront: navigation.isFocused() })
      logError(`Error in useSubmit, after the form was left —> ${error}`)
      showGenericError()
    })
  }

  const isSending = stage === 'sending'
  return {
    submit,
    isSending,
    button: { onPress: submit, loading: isSending, disabled: !isValid || stage === 'sent' },
  }
}

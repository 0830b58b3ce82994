import { useRef, useState } from 'react'

/** Who has asked so often and still has no mail needs the phone number in the error line. */
const CONFIRMED_AT_MOST = 2

/** Asks for a mail at every press. Only the answer to the latest one counts. */
export function useRequestAgain(request: () => Promise<unknown>) {
  const [outcome, setOutcome] = useState<'success' | 'dismissed' | 'error'>()
  const latest = useRef<Promise<boolean>>(undefined)
  const answers = useRef(0)

  const requestAgain = async () => {
    const asking = request().then(
      () => true,
      () => false,
    )
    latest.current = asking
    const isSent = await asking
    if (latest.current !== asking) return
    answers.current += 1
    setOutcome(isSent && answers.current <= CONFIRMED_AT_MOST ? 'success' : 'error')
  }
  const dismiss = () => setOutcome(before => (before === 'success' ? 'dismissed' : before))
  return { outcome, requestAgain, dismiss }
}

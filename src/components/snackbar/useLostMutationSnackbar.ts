import { useAtom } from 'jotai'
import { useEffect } from 'react'
import { lostMutationTextAtom } from '@/data/lostMutations'
import { useIsSplashAnimationFinished } from '@/services/signInState'
import { showSnackbar } from './snackbar'

/**
 * Tells the user of a mutation that wasn't done although its screen is gone. One from before the last restart is mostly
 * rejected during the splash animation, which would hide the message, so it is shown afterwards.
 */
export function useLostMutationSnackbar() {
  const [text, setText] = useAtom(lostMutationTextAtom)
  const { isSplashAnimationFinished } = useIsSplashAnimationFinished()
  useEffect(() => {
    if (!text || !isSplashAnimationFinished) return
    showSnackbar({ snackType: 'error', text, duration: 7000 })
    setText(undefined)
  }, [text, isSplashAnimationFinished, setText])
}

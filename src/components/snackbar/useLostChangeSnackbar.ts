import { useAtom } from 'jotai'
import { useEffect } from 'react'
import { isChangeLostAtom } from '../../data/lostChanges'
import { useIsSplashAnimationFinished } from '../../services/signInState'
import { showSnackbar } from './snackbar'

/** Tells that a change of the last run was refused. That mostly happens under the splash, where nobody would read it. */
export function useLostChangeSnackbar() {
  const [isChangeLost, setIsChangeLost] = useAtom(isChangeLostAtom)
  const { isSplashAnimationFinished } = useIsSplashAnimationFinished()
  useEffect(() => {
    if (!isChangeLost || !isSplashAnimationFinished) return
    showSnackbar({ snackType: 'error', text: 'offlineMode.changeRefused', duration: 7000 })
    setIsChangeLost(false)
  }, [isChangeLost, isSplashAnimationFinished, setIsChangeLost])
}

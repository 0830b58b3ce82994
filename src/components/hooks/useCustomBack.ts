import { useIsFocused, useNavigation } from '@react-navigation/native'
import { useEffect, useRef } from 'react'

/**
 * Runs a step of the screen's own when its route is popped. The pop itself is held, for the step to finish it,
 * unless it is passed through.
 */
export function useCustomBack(goBack?: () => void, isPassedThrough = false) {
  const navigation = useNavigation()
  const isFocused = useIsFocused()
  const removal = useRef<() => void>(undefined)

  useEffect(() => {
    removal.current = navigation.addListener('beforeRemove', event => {
      const { action } = event.data
      if (!isFocused || action.type !== 'POP') return
      event.preventDefault()
      if (isPassedThrough) navigation.dispatch(action)
      goBack?.()
    })
    return removal.current
  }, [navigation, goBack, isFocused, isPassedThrough])

  return { removeListener: () => removal.current?.() }
}

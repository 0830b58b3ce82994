import { useIsFocused, useNavigation } from '@react-navigation/native'
import { type RefObject, useEffect, useEffectEvent, useRef } from 'react'
import { onHardwareBack } from '../../platform/backButton'

type Inputs = {
  /** How the screen leaves; it may be replaced up to the last moment, by a step that goes back and then acts. */
  customGoBackRef: RefObject<() => void>
  /** Starts the closing animation. */
  onHardwareBackPress: () => void
}

/**
 * The way back of every sheet screen. The first plain step back becomes the screen's own one. Closed by the back
 * button, the sheet just goes, without what would have followed.
 */
export function useCustomBackV2({ customGoBackRef, onHardwareBackPress }: Inputs) {
  const navigation = useNavigation()
  const isFocused = useIsFocused()
  const isLeaving = useRef(false)
  const pressBack = useEffectEvent(onHardwareBackPress)

  useEffect(() => {
    if (!isFocused) return
    const stopHolding = navigation.addListener('beforeRemove', event => {
      if (event.data.action.type !== 'GO_BACK' || isLeaving.current) return
      event.preventDefault()
      isLeaving.current = true
      customGoBackRef.current()
    })
    const stopListening = onHardwareBack(() => {
      isLeaving.current = true
      pressBack()
      return true
    })
    return () => {
      stopHolding()
      stopListening()
    }
  }, [navigation, isFocused, customGoBackRef])
}

import { INITIAL_BOTTOM_INSET, spacing } from '@brenvo/design-system'
import { type ReactElement, type Ref, useImperativeHandle, useRef, useState } from 'react'
import { StyleSheet } from 'react-native'
import type { TextKey } from '../../i18n/texts/german'
import { translate } from '../../i18n/translate'
import { useBottomTabs } from '../BottomTabsContext'
import { Snackbar, type SnackbarProps } from './Snackbar'
import type { SnackbarHost } from './snackbar'

type Message = Omit<SnackbarProps, 'visible' | 'wrapperStyle'> & { screenWithTabbar: boolean }

const nothing: Message = {
  text: '',
  snackType: 'success',
  screenWithTabbar: true,
  onDismiss: () => undefined,
}

/** Shows what `showSnackbar` is given, above every screen. */
export function GlobalSnackbar({ ref }: { ref: Ref<SnackbarHost> }) {
  const { tabBarHeight } = useBottomTabs(['tabBarHeight'])
  const [message, setMessage] = useState(nothing)
  const [visible, setVisible] = useState(false)
  const dismissCurrent = useRef<() => void>(undefined)

  useImperativeHandle(ref, () => ({
    show: ({ text, textWithoutTranslation, frontText, onDismiss, ...config }, values) => {
      const lookUp = (given: TextKey | ReactElement | undefined) =>
        typeof given === 'string' ? translate(given, values) : given
      // The one on screen ends here: whoever sent it is told, once.
      dismissCurrent.current?.()
      const dismiss = () => {
        if (dismissCurrent.current !== dismiss) return
        dismissCurrent.current = undefined
        onDismiss?.()
        setVisible(false)
      }
      dismissCurrent.current = dismiss
      setMessage({
        ...nothing,
        duration: Snackbar.DURATION_SHORT,
        ...config,
        text: lookUp(text) || textWithoutTranslation,
        frontText: lookUp(frontText),
        onDismiss: dismiss,
      })
      setVisible(true)
    },
  }))

  const { screenWithTabbar, ...snackbar } = message
  const bottom = spacing[3] + (screenWithTabbar ? tabBarHeight : INITIAL_BOTTOM_INSET)
  return <Snackbar {...snackbar} visible={visible} wrapperStyle={{ ...styles.place, bottom }} />
}

const styles = StyleSheet.create({ place: { position: 'absolute', left: 0, right: 0 } })

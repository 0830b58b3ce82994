import { INITIAL_BOTTOM_INSET, spacing } from '@brenvo/design-system'
import { type ReactElement, type Ref, useImperativeHandle, useState, useSyncExternalStore } from 'react'
import { StyleSheet } from 'react-native'
import type { TextKey } from '../../i18n/texts/german'
import { translate } from '../../i18n/translate'
import { AboveScreens } from '../../platform/AboveScreens'
import { useBottomTabs } from '../BottomTabsContext'
import { Snackbar } from './Snackbar'
import { SnackbarBox, type SnackbarLook } from './SnackbarBox'
import type { SnackbarHost } from './snackbar'
import { createSnackbarStage } from './snackbarStage'

type Message = {
  look: SnackbarLook
  screenWithTabbar: boolean
  duration: number
  onDismiss?: () => void
}

/** Shows what `showSnackbar` is given, above every screen. */
export function GlobalSnackbar({ ref }: { ref: Ref<SnackbarHost> }) {
  const { tabBarHeight } = useBottomTabs(['tabBarHeight'])
  const [stage] = useState(() => createSnackbarStage<Message>())
  const { message, isVisible } = useSyncExternalStore(stage.subscribe, stage.getState)

  useImperativeHandle(ref, () => ({
    show: (
      {
        text,
        textWithoutTranslation,
        frontText,
        duration = Snackbar.DURATION_SHORT,
        screenWithTabbar = true,
        onDismiss,
        ...look
      },
      values,
    ) => {
      const lookUp = (given: TextKey | ReactElement | undefined) =>
        typeof given === 'string' ? translate(given, values) : given
      stage.show({
        look: { ...look, text: lookUp(text) || textWithoutTranslation, frontText: lookUp(frontText) },
        duration,
        screenWithTabbar,
        onDismiss,
      })
    },
  }))

  if (!message) return null
  const bottom = spacing[3] + (message.screenWithTabbar ? tabBarHeight : INITIAL_BOTTOM_INSET)
  return (
    <AboveScreens>
      <SnackbarBox
        {...message.look}
        isVisible={isVisible}
        onSettled={stage.settle}
        onPress={stage.dismiss}
        wrapperStyle={{ ...styles.place, bottom }}
      />
    </AboveScreens>
  )
}

const styles = StyleSheet.create({ place: { position: 'absolute', left: 0, right: 0 } })

import { INITIAL_BOTTOM_INSET, spacing } from '@brenvo/design-system'
import { type ReactElement, type Ref, useImperativeHandle, useState, useSyncExternalStore } from 'react'
import { StyleSheet } from 'react-native'
import type { TextValues } from '../../i18n/lookup'
import { useAppTranslations } from '../../i18n/TranslationContext'
import type { TextKey } from '../../i18n/texts/german'
import { AboveScreens } from '../../platform/AboveScreens'
import { useBottomTabs } from '../BottomTabsContext'
import { Snackbar } from './Snackbar'
import { SnackbarBox } from './SnackbarBox'
import type { SnackbarConfig, SnackbarHost } from './snackbar'
import { createSnackbarStage } from './snackbarStage'

type Message = {
  config: SnackbarConfig
  values?: TextValues
  duration: number
  onDismiss?: () => void
}

/** Shows what `showSnackbar` is given, above every screen. */
export function GlobalSnackbar({ ref }: { ref: Ref<SnackbarHost> }) {
  const { i18n } = useAppTranslations(['i18n'])
  const { tabBarHeight } = useBottomTabs(['tabBarHeight'])
  const [stage] = useState(() => createSnackbarStage<Message>())
  const { message, isVisible } = useSyncExternalStore(stage.subscribe, stage.getState)

  useImperativeHandle(ref, () => ({
    show: ({ duration = Snackbar.DURATION_SHORT, onDismiss, ...config }, values) =>
      stage.show({ config, values, duration, onDismiss }),
  }))

  if (!message) return null
  const { text, textWithoutTranslation, frontText, screenWithTabbar = true, ...look } = message.config
  // only now: a message of the start may come before the texts of the person's language
  const lookUp = (given: TextKey | ReactElement | undefined) =>
    typeof given === 'string' ? i18n.t(given, message.values) : given
  const bottom = spacing[3] + (screenWithTabbar ? tabBarHeight : INITIAL_BOTTOM_INSET)
  return (
    <AboveScreens>
      <SnackbarBox
        {...look}
        text={lookUp(text) || textWithoutTranslation}
        frontText={lookUp(frontText)}
        isVisible={isVisible}
        onSettled={stage.settle}
        onPress={stage.dismiss}
        wrapperStyle={{ ...styles.place, bottom }}
      />
    </AboveScreens>
  )
}

const styles = StyleSheet.create({ place: { position: 'absolute', left: 0, right: 0 } })

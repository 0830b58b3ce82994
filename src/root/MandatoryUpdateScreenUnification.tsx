import { spacing } from '@brenvo/design-system'
import { StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { Button } from '../components/buttons/Button'
import { useAppTranslations } from '../i18n/TranslationContext'
import { isAndroid } from '../services/platformFlags'
import { Text } from '../theme/Text'
import { theme } from '../theme/theme'
import { goToStore } from './goToStore'

/** For versions of the app that the services no longer support: the user can only open the store. */
export function MandatoryUpdateScreenUnification() {
  const { i18n } = useAppTranslations(['i18n'])
  return (
    <SafeAreaView testID="mandatory-update-screen" style={styles.screen}>
      <Text variant="h2" role="heading">
        {i18n.t('updateAppScreenUnification.title')}
      </Text>
      <Text variant="copyNewRegular">{i18n.t('updateAppScreenUnification.explanationTextPart1')}</Text>
      <Text variant="copyNewRegular" style={theme.styles.flex}>
        {i18n.t('updateAppScreenUnification.explanationTextPart2')}
      </Text>
      <Button
        testID="go-to-store-button"
        text={i18n.t(
          isAndroid
            ? 'updateAppScreenUnification.updatePlayStore'
            : 'updateAppScreenUnification.updateAppStore',
        )}
        onPress={goToStore}
      />
    </SafeAreaView>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, gap: spacing[4], padding: spacing[6], backgroundColor: theme.colors.white },
})

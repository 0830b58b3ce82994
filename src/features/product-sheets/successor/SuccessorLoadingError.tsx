import { Button as LibraryButton, ReloadIcon } from '@brenvo/design-system'
import { useNavigation } from '@react-navigation/native'
import { StyleSheet, View } from 'react-native'
import { useAppTranslations } from '@/i18n/TranslationContext'
import { Routes } from '@/navigation/routes'
import { NotificationsCycle } from '@/theme/pictures/NotificationsCycle'
import { Text } from '@/theme/Text'
import { theme } from '@/theme/theme'
import { joinLastWords } from '@/utils/joinLastWords'

/** Shown if the successor couldn't be loaded. Offers a retry and the customer support. */
export function SuccessorLoadingError({ onRetry }: { onRetry: () => void }) {
  const { i18n } = useAppTranslations(['i18n'])
  const navigation = useNavigation()
  return (
    <>
      <View style={styles.picture}>
        <NotificationsCycle />
      </View>
      <Text role="heading" variant="headlineModalSmaller" style={styles.text}>
        {joinLastWords(i18n.t('successorAndReplacement.noProducts'))}
      </Text>
      <Text variant="copyRegular" style={styles.text}>
        {joinLastWords(i18n.t('successorAndReplacement.contactSupport'))}
      </Text>
      <LibraryButton
        type="primary"
        testID="retry-button"
        icon={<ReloadIcon color={theme.colors.white} />}
        text={i18n.t('global.retry')}
        onPress={onRetry}
      />

      <LibraryButton
        type="secondary"
        text={i18n.t('successorAndReplacement.customerSupport')}
        onPress={() => navigation.navigate(Routes.FEEDBACK_BOTTOM_SHEET)}
      />
    </>
  )
}

const styles = StyleSheet.create({
  picture: { alignItems: 'center' },
  text: { textAlign: 'center' },
})

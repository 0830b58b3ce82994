import { DrillDownElement, Spacer } from '@brenvo/design-system'
import { useNavigation } from '@react-navigation/native'
import { useAppTranslations } from '@/i18n/TranslationContext'
import { Routes } from '@/navigation/routes'

/** The last row of Home. If the content is short, it sticks to the bottom of the screen. */
export function FeedbackRow({ minGap = '8' }: { minGap?: '2' | '8' }) {
  const { i18n } = useAppTranslations(['i18n'])
  const navigation = useNavigation()
  return (
    <>
      <Spacer size="flex" minSize={minGap} />
      <DrillDownElement
        testID="home-feedback"
        position="single"
        variation="subtle"
        title={i18n.t('merchantHomeScreen.appFeedback')}
        onPress={() => navigation.navigate(Routes.FEEDBACK_BOTTOM_SHEET)}
      />
    </>
  )
}

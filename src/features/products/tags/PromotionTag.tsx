import { useAppTranslations } from '../../../i18n/TranslationContext'
import { Text } from '../../../theme/Text'
import { theme } from '../../../theme/theme'

/** Tells that somebody paid for a product's place. */
export function PromotionTag() {
  const { i18n } = useAppTranslations(['i18n'])
  return (
    <Text variant="flag" numberOfLines={1} style={{ color: theme.colors.gray[60] }}>
      {i18n.t('promotion.sponsorTag')}
    </Text>
  )
}

import { StyleSheet } from 'react-native'
import { useAppTranslations } from '@/i18n/TranslationContext'
import type { AppI18n } from '@/i18n/translate'
import { Text } from '@/theme/Text'
import { theme } from '@/theme/theme'
import { formatWeekdayAndDate } from '@/utils/dateTexts'
import { formatDate, startOfDay } from '@/utils/formatDate'
import { useToday } from '@/utils/useToday'

/** The line above the first message of a day: "Heute", "Gestern" or "Dienstag 05.03.2024". */
export function DaySeparator({ day }: { day: string }) {
  const { i18n } = useAppTranslations(['i18n'])
  return (
    <Text variant="labelMedium" style={styles.day}>
      {describeDay(i18n, day, useToday())}
    </Text>
  )
}

/** `i18n` is a parameter, so that a new language also updates the weekday. */
function describeDay({ t }: AppI18n, day: string, today: string) {
  const yesterday = startOfDay(today)
  yesterday.setDate(yesterday.getDate() - 1)
  if (day === today) return t('global.today')
  if (day === formatDate(yesterday)) return t('chat.yesterday')
  return formatWeekdayAndDate(startOfDay(day))
}

const styles = StyleSheet.create({ day: { alignSelf: 'center', marginBottom: theme.spacing[3] } })

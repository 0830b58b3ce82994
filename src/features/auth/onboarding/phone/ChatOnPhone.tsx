import { ChatSendButtonIcon, ChevronRight } from '@brenvo/design-system'
import { StyleSheet, View } from 'react-native'
import { useAppTranslations } from '../../../../i18n/TranslationContext'
import type { TextKey } from '../../../../i18n/texts/german'
import { Text } from '../../../../theme/Text'
import { theme } from '../../../../theme/theme'
import { TabScreen } from './Phone'

const merchant = 'Getränke Funkelwald'

const order: [TextKey, string][] = [
  ['orderHistoryDetailsScreen.orderNumber', '812'],
  ['orderHistoryDetailsScreen.customerNumber', '100'],
  ['orderHistoryDetailsScreen.orderDate', '11.03.2026, 09:30'],
  ['orderHistoryDetailsScreen.orderBy', 'Anna Sommer'],
]

export function ChatOnPhone() {
  const { i18n } = useAppTranslations(['i18n'])
  return (
    <TabScreen tab="chat">
      <View style={styles.messages}>
        <Message author={merchant} text={i18n.t('onboardingPictures.greeting')} time="08:12" />
        <View style={styles.order}>
          <View style={styles.orderHead}>
            <Text variant="copySemiBold" style={styles.orderTitle}>
              {i18n.t('orderHistoryDetailsScreen.myOrder')}
            </Text>
            <ChevronRight width={20} color={white} />
          </View>
          <View style={styles.facts}>
            {order.map(([key, value]) => (
              <View key={key} style={styles.fact}>
                <Text variant="copyRegular" style={styles.factName}>
                  {i18n.t(key)}
                </Text>
                <Text variant="copyRegular">{value}</Text>
              </View>
            ))}
          </View>
        </View>
        <Message isOwn author="Anna Sommer" text={i18n.t('onboardingPictures.question')} time="09:41" />
        <Message author={merchant} text={i18n.t('onboardingPictures.answer')} time="09:42" />
      </View>
      <View style={styles.input}>
        <View style={styles.field}>
          <Text variant="copyRegular" style={styles.quiet}>
            {i18n.t('chat.inputPlaceholderDefault')}
          </Text>
        </View>
        <ChatSendButtonIcon color={plum[20]} />
      </View>
    </TabScreen>
  )
}

type MessageProps = { author: string; text: string; time: string; isOwn?: boolean }

const Message = ({ author, text, time, isOwn }: MessageProps) => (
  <View style={[styles.message, isOwn && styles.own]}>
    <Text variant="copyBold" style={isOwn && { color: plum[50] }}>
      {author}
    </Text>
    <Text variant="copyRegular">{text}</Text>
    <Text variant="smallBarlowRegularGrey" style={styles.time}>
      {time}
    </Text>
  </View>
)

const { gray, plum, smoke, white } = theme.colors
const { spacing, borderRadius } = theme

const styles = StyleSheet.create({
  messages: {
    flex: 1,
    justifyContent: 'flex-end',
    gap: spacing[3],
    padding: spacing[4],
    borderTopWidth: 1,
    borderTopColor: smoke[100],
  },
  message: {
    alignSelf: 'flex-start',
    gap: spacing[1],
    width: 273,
    padding: spacing[4],
    paddingBottom: spacing[2],
    borderRadius: borderRadius.md,
    borderBottomLeftRadius: borderRadius.xs,
    backgroundColor: smoke[100],
  },
  own: {
    alignSelf: 'flex-end',
    borderBottomLeftRadius: borderRadius.md,
    borderBottomRightRadius: borderRadius.xs,
    backgroundColor: plum[5],
  },
  time: { textAlign: 'right' },
  order: { borderRadius: borderRadius.sm, backgroundColor: plum[5], overflow: 'hidden' },
  orderHead: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 40,
    paddingHorizontal: spacing[4],
    backgroundColor: plum[50],
  },
  orderTitle: { flex: 1, color: white },
  facts: { gap: spacing[2], padding: spacing[4] },
  fact: { flexDirection: 'row' },
  factName: { width: 164, color: gray[80] },
  input: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[4],
    padding: spacing[3],
    paddingHorizontal: spacing[4],
    borderTopWidth: 1,
    borderTopColor: smoke[100],
  },
  field: {
    flex: 1,
    height: 44,
    justifyContent: 'center',
    paddingHorizontal: spacing[4],
    borderRadius: 22,
    backgroundColor: smoke[100],
  },
  quiet: { color: gray[60] },
})

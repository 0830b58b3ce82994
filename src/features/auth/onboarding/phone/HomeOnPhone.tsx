import { Canvas, ChevronRight } from '@brenvo/design-system'
import { StyleSheet, View } from 'react-native'
import { Circle } from 'react-native-svg'
import { useAppTranslations } from '../../../../i18n/TranslationContext'
import { Lemonade } from '../../../../theme/pictures/food'
import { Text } from '../../../../theme/Text'
import { theme } from '../../../../theme/theme'
import { TabScreen } from './Phone'

export function HomeOnPhone() {
  const { i18n } = useAppTranslations(['i18n'])
  return (
    <TabScreen tab="home">
      <View style={styles.content}>
        <Text variant="rb2532">{i18n.t('merchantHomeScreen.greetingDefault', { customerName: 'Anna' })}</Text>
        <View style={styles.banner}>
          <Canvas width={180} height={150} viewBox="0 0 180 150" style={styles.art}>
            <Circle cx={110} cy={84} r={94} fill={yellow[40]} />
            <Lemonade x={108} y={76} />
          </Canvas>
          <Text variant="rb2532" style={styles.headline}>
            {i18n.t('onboardingPictures.bannerHeadline')}
          </Text>
          <Text variant="copySmall" style={styles.offer}>
            {i18n.t('onboardingPictures.bannerText')}
          </Text>
        </View>
        <View style={styles.dots}>
          <View style={[styles.dot, styles.long]} />
          <View style={styles.dot} />
          <View style={styles.dot} />
        </View>
        <Text variant="copyBold">{i18n.t('merchantHomeScreen.myShoppingLists2')}</Text>
        <List name="Bar" count={10} />
        <List name={i18n.t('onboardingPictures.weeklyList')} count={40} />
        <View style={[styles.tile, styles.all]}>
          <Text variant="copyBold" style={theme.styles.flex}>
            {i18n.t('merchantHomeScreen.showAllLists')}
          </Text>
          <ChevronRight width={20} color={plum[50]} />
        </View>
        <Text variant="copyBold" style={styles.section}>
          {i18n.t('merchantHomeScreen.myOrders2')}
        </Text>
        <View style={styles.order}>
          <Text variant="copySmallBold" style={styles.status}>
            {i18n.t('orderStatus.delivery')}
          </Text>
          <Text variant="title">812</Text>
          <Text variant="copySmallRegular">11.03.2026</Text>
        </View>
      </View>
    </TabScreen>
  )
}

const List = ({ name, count }: { name: string; count: number }) => (
  <View style={styles.tile}>
    <Text variant="bm1822" style={theme.styles.flex}>
      {name}
    </Text>
    <Text variant="copyRegular" style={{ color: gray[60] }}>
      ({count})
    </Text>
    <ChevronRight width={20} color={plum[50]} />
  </View>
)

const { bluewhale, gray, plum, smoke, white, yellow } = theme.colors
const { spacing, borderRadius } = theme

const styles = StyleSheet.create({
  content: { gap: spacing[2], paddingTop: spacing[3], paddingHorizontal: spacing[4] },
  banner: {
    height: 150,
    justifyContent: 'center',
    marginTop: spacing[4],
    paddingLeft: spacing[5],
    borderRadius: borderRadius.sm,
    backgroundColor: yellow[20],
    overflow: 'hidden',
  },
  art: { position: 'absolute', right: 0, top: 0 },
  headline: { lineHeight: 28 },
  offer: { maxWidth: 170, marginTop: 6 },
  dots: { flexDirection: 'row', gap: spacing[2], paddingVertical: spacing[3] },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: bluewhale[10] },
  long: { width: 24, backgroundColor: plum[50] },
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    height: 57,
    paddingHorizontal: spacing[4],
    borderRadius: borderRadius.xs,
    backgroundColor: smoke[100],
  },
  all: { borderWidth: 1, borderColor: plum[10], backgroundColor: white },
  section: { marginTop: spacing[5] },
  order: { gap: spacing[3], padding: spacing[4], borderRadius: borderRadius.xs, backgroundColor: smoke[100] },
  status: {
    alignSelf: 'flex-start',
    paddingHorizontal: spacing[2],
    paddingVertical: spacing[1],
    borderRadius: borderRadius.xs,
    backgroundColor: white,
  },
})

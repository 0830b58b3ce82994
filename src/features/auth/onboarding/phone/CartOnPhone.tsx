import { CalendarIcon, FilterSettingsIcon, InfoIcon } from '@brenvo/design-system'
import { StyleSheet, View } from 'react-native'
import { useAppTranslations } from '../../../../i18n/TranslationContext'
import { Text } from '../../../../theme/Text'
import { theme } from '../../../../theme/theme'
import { TabScreen } from './Phone'
import { SalesUnit } from './SalesUnit'

const friday = new Date(2026, 2, 13)

export function CartOnPhone() {
  const { i18n } = useAppTranslations(['i18n'])
  const box = i18n.t('merchantShopScreen.filterProductModal.sections.packaging.crate')
  const perBottle = i18n.t('merchantShopScreen.nonApi.food.bottle')
  const day = friday.toLocaleDateString(i18n.locale, { weekday: 'long' })
  return (
    <TabScreen tab="cart">
      <View style={styles.head}>
        <Text variant="title" style={theme.styles.flex}>
          {i18n.t('cartScreen.header')}
          <Text variant="titleAdditionalInfo">
            {i18n.t('cartScreen.typeOfProducts.plural', { total: 3 })}
          </Text>
        </Text>
        <View style={styles.tool}>
          <FilterSettingsIcon color={plum[50]} />
        </View>
      </View>
      <View style={styles.content}>
        <View style={styles.choices}>
          <View style={styles.radio}>
            <View style={styles.mark} />
          </View>
          <Text variant="copyRegular" style={styles.choice}>
            {i18n.t('deliveryTypeSelector.deliveryType.delivery')}
          </Text>
          <View style={styles.radio} />
          <Text variant="copyRegular">{i18n.t('deliveryTypeSelector.deliveryType.pickup')}</Text>
        </View>
        <View style={styles.date}>
          <Text variant="copyMedium">{day} 13.03.2026</Text>
          <CalendarIcon color={plum[50]} />
        </View>
        <Item
          name="Mondhirsch Helles"
          unit={`${box} (20 FL x 0.5 L)`}
          basePrice={`0,82 € / ${perBottle}`}
          price="49,20 €"
          amount={3}
        />
        <Item
          name="Riesling"
          unit={`${box} (6 FL x 0.75 L)`}
          basePrice={`5,70 € / ${perBottle}`}
          price="136,80 €"
          amount={4}
        />
        <Item
          name="Cola"
          unit={`${box} (24 FL x 0.33 L)`}
          basePrice={`0,79 € / ${perBottle}`}
          price="37,92 €"
          amount={2}
        />
        <Text variant="copyBold" style={styles.heading}>
          {i18n.t('cartScreen.priceSummary.heading')}
        </Text>
        <View style={styles.sum}>
          <Text variant="copySemiBold">{i18n.t('cartScreen.priceSummary.net')}</Text>
          <Text variant="copySemiBold">223,92 €</Text>
        </View>
        <View style={styles.sum}>
          <View style={styles.choices}>
            <Text variant="copyMedium">{i18n.t('cartScreen.priceSummary.delivery')}</Text>
            <InfoIcon width={18} color={plum[50]} />
          </View>
          <Text variant="copyMedium">0,00 €</Text>
        </View>
        <View style={styles.order}>
          <Text variant="bigButton" style={styles.orderLabel}>
            {i18n.t('orderConfirmationScreen.orderNow')}
          </Text>
        </View>
      </View>
    </TabScreen>
  )
}

type ItemProps = { name: string; unit: string; basePrice: string; price: string; amount: number }

const Item = ({ name, unit, ...rest }: ItemProps) => (
  <View style={styles.item}>
    <Text variant="copySemiBold">{name}</Text>
    <SalesUnit name={unit} {...rest} />
  </View>
)

const { bluewhale, neutralGray, plum, smoke, white } = theme.colors
const { spacing } = theme

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing[4],
    paddingBottom: spacing[3],
    borderBottomWidth: 1,
    borderBottomColor: smoke[100],
  },
  tool: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: theme.borderRadius.xs,
    backgroundColor: plum[5],
  },
  content: { paddingHorizontal: spacing[4], paddingTop: spacing[4] },
  choices: { flexDirection: 'row', alignItems: 'center', gap: spacing[3] },
  choice: { marginRight: spacing[5] },
  radio: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: plum[50],
    borderRadius: 12,
  },
  mark: { width: 12, height: 12, borderRadius: 6, backgroundColor: plum[50] },
  date: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 48,
    marginTop: spacing[3],
    marginBottom: spacing[4],
    paddingHorizontal: spacing[3],
    borderWidth: 2,
    borderColor: neutralGray[40],
    borderRadius: theme.borderRadius.xs,
  },
  item: { gap: spacing[2], paddingVertical: spacing[4], borderTopWidth: 1, borderTopColor: smoke[100] },
  heading: { paddingTop: spacing[6], borderTopWidth: 1, borderTopColor: smoke[100] },
  sum: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    paddingTop: spacing[3],
  },
  order: {
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: spacing[6],
    borderRadius: theme.borderRadius.lg,
    backgroundColor: bluewhale[100],
  },
  orderLabel: { color: white },
})

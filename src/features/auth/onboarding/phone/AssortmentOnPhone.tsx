import {
  AddArticleIcon,
  Canvas,
  CategoriesTreeIcon,
  FilterSettingsIcon,
  GiftIcon,
  SearchIcon,
} from '@brenvo/design-system'
import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { useAppTranslations } from '../../../../i18n/TranslationContext'
import { Bottle, Cheese, Tomato } from '../../../../theme/pictures/food'
import { Text } from '../../../../theme/Text'
import { theme } from '../../../../theme/theme'
import { TabScreen } from './Phone'
import { SalesUnit, type SalesUnitProps } from './SalesUnit'

export function AssortmentOnPhone() {
  const { i18n } = useAppTranslations(['i18n'])
  const box = i18n.t('merchantShopScreen.filterProductModal.sections.packaging.carton')
  const pack = i18n.t('merchantShopScreen.nonApi.food.pack')
  const piece = i18n.t('merchantShopScreen.nonApi.food.piece')
  const bottle = i18n.t('merchantShopScreen.nonApi.food.bottle')
  return (
    <TabScreen tab="assortment">
      <View style={styles.head}>
        <View style={styles.row}>
          <Text variant="title" style={theme.styles.flex}>
            {i18n.t('merchantShopScreen.headerTitle')} <Text variant="titleAdditionalInfo">(104)</Text>
          </Text>
          <GiftIcon color={plum[50]} />
        </View>
        <View style={styles.row}>
          <View style={styles.search}>
            <Text variant="copyMedium" style={styles.placeholder}>
              {i18n.t('merchantShopScreen.search')}
            </Text>
            <SearchIcon color={gray[40]} />
          </View>
          <View style={styles.tool}>
            <CategoriesTreeIcon color={plum[50]} />
          </View>
          <View style={styles.tool}>
            <FilterSettingsIcon color={plum[50]} />
          </View>
        </View>
      </View>
      <Product
        name="San Marzano"
        picture={<Tomato x={0} y={6} />}
        units={[
          { name: `${pack} (1 KG)`, basePrice: '2,90 € / KG', price: '2,90 €', isDimmed: true },
          { name: `${box} (10 KG)`, basePrice: '2,73 € / KG', price: '27,30 €', amount: 2 },
        ]}
      />
      <Product
        name="Gouda"
        offer={i18n.t('availabilityFlags.OFFER')}
        picture={<Cheese x={0} y={0} scale={0.9} />}
        units={[
          { name: `${piece} (1 KG)`, basePrice: '9,95 € / KG', price: '8,46 €', oldPrice: '9,95 €' },
          { name: `${box} (6 ST)`, basePrice: '9,20 € / KG', price: '55,20 €' },
        ]}
      />
      <Product
        name="Riesling"
        picture={<Bottle x={0} y={0} scale={0.48} />}
        units={[{ name: `${bottle} (0.75 L)`, basePrice: '7,60 € / L', price: '5,70 €' }]}
      />
    </TabScreen>
  )
}

type ProductProps = { name: string; offer?: string; picture: ReactElement; units: SalesUnitProps[] }

const Product = ({ name, offer, picture, units }: ProductProps) => (
  <View style={styles.product}>
    <View style={styles.facts}>
      <View style={styles.picture}>
        <Canvas width={60} height={84} viewBox="-40 -56 80 112">
          {picture}
        </Canvas>
      </View>
      <View style={styles.name}>
        <Text variant="copySemiBold">{name}</Text>
        {offer && (
          <View style={styles.chips}>
            <Text variant="bs1220" style={[styles.chip, styles.discount]}>
              -15 %
            </Text>
            <Text variant="flag" style={[styles.chip, styles.offer]}>
              {offer}
            </Text>
          </View>
        )}
      </View>
      <AddArticleIcon color={plum[50]} style={styles.listButton} />
    </View>
    {units.map(unit => (
      <SalesUnit key={unit.name} {...unit} />
    ))}
  </View>
)

const { danger, gray, green, melon, neutralGray, plum, smoke } = theme.colors
const { spacing } = theme

const styles = StyleSheet.create({
  head: {
    gap: spacing[3],
    paddingHorizontal: spacing[4],
    paddingTop: 13,
    paddingBottom: spacing[4],
    borderBottomWidth: 1,
    borderBottomColor: smoke[100],
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  search: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 44,
    paddingHorizontal: 14,
    borderRadius: theme.borderRadius.xs,
    backgroundColor: neutralGray[20],
  },
  placeholder: { color: gray[40] },
  tool: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: theme.borderRadius.xs,
    backgroundColor: plum[5],
  },
  product: {
    gap: spacing[2],
    marginHorizontal: spacing[4],
    paddingVertical: spacing[3],
    borderBottomWidth: 1,
    borderBottomColor: smoke[100],
  },
  facts: { flexDirection: 'row', gap: spacing[3] },
  picture: {
    width: 80,
    height: 92,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: theme.borderRadius.xs,
    backgroundColor: smoke[50],
  },
  listButton: { marginTop: spacing[2], marginRight: spacing[2] },
  name: { flex: 1, gap: spacing[1], paddingTop: 10 },
  chips: { flexDirection: 'row', gap: spacing[1] },
  chip: { paddingHorizontal: 6, borderRadius: theme.borderRadius.xs, overflow: 'hidden' },
  discount: { color: danger, backgroundColor: melon[20] },
  offer: { backgroundColor: green[50] },
})

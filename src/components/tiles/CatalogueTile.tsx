import { AllAssortimentIcon, ChevronRight, MerchantCatalogueIcon } from '@brenvo/design-system'
import { StyleSheet, View } from 'react-native'
import { useAppTranslations } from '../../i18n/TranslationContext'
import { theme } from '../../theme/theme'
import { Loader } from '../Loader'
import { Tile } from './Tile'
import { TileRightCount } from './TileRightCount'

type Props = {
  /** `null` while nobody knows. */
  numProducts: number | null
  loading: boolean
  /** The person's own assortment, not the merchant's. */
  isEditable: boolean
  /** Of the active merchant. */
  creditBalanceEnabled: boolean
  onPress?: () => void
  analyticsEvent?: string
}

/** The way into an assortment. */
export function CatalogueTile({ numProducts, loading, isEditable, creditBalanceEnabled, ...rest }: Props) {
  const { i18n } = useAppTranslations(['i18n'])
  const Icon = creditBalanceEnabled ? AllAssortimentIcon : MerchantCatalogueIcon
  return (
    <Tile
      {...rest}
      testID="catalogue-tile"
      title={i18n.t(isEditable ? 'catalogueTile.myAssortment' : 'catalogueTile.entireAssortment')}
      leftComponent={
        !isEditable && (
          <View style={styles.icon}>
            <Icon />
          </View>
        )
      }
      rightComponent={
        <>
          {loading || numProducts === null ? <Loader /> : <TileRightCount number={numProducts} />}
          <ChevronRight width={18} height={18} />
        </>
      }
      style={styles.tile}
    />
  )
}

const styles = StyleSheet.create({ tile: { height: 72 }, icon: { marginRight: theme.spacing[3] } })

import { AnalyticsCore } from '@brenvo/analytics'
import { StyleSheet } from 'react-native'
import { AddButton } from '../../../components/buttons/AddButton'
import { RefreshControl } from '../../../components/layout/RefreshControl'
import { ScreenContainer } from '../../../components/layout/ScreenContainer'
import { LoadingOverlay } from '../../../components/overlays/LoadingOverlay'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import { Routes, type ScreenProps } from '../../../navigation/routes'
import { useOfflineStatus } from '../../../services/connection'
import { useTrackScreen } from '../../../services/useTrackScreen'
import { theme } from '../../../theme/theme'
import { useFreshDeliveryDates } from '../../cart/dates/useFreshDeliveryDates'
import { useMissingDatesPopup } from '../../cart/dates/useMissingDatesPopup'
import { PromotionsBanner } from '../../promotions/PromotionsBanner'
import { useBannerSlot } from '../../promotions/useBannerSlot'
import { useShoppingListsContext } from '../ShoppingListsContext'
import { ShoppingListRows } from './ShoppingListRows'

/** The lists of the active unit, and the way to another one. */
export function AllShoppingListsScreen({ navigation }: ScreenProps<'ALL_SHOPPING_LISTS_SCREEN'>) {
  const { i18n } = useAppTranslations(['i18n'])
  const { isOffline } = useOfflineStatus()
  const { shoppingLists, refetchShoppingLists, ...changes } = useShoppingListsContext([
    'shoppingLists',
    'refetchShoppingLists',
    'isRenameShoppingListInProgress',
    'isRemoveShoppingListInProgress',
  ])
  const isChanging = changes.isRenameShoppingListInProgress || changes.isRemoveShoppingListInProgress
  useTrackScreen({
    screenName: Routes.ALL_SHOPPING_LISTS_SCREEN,
    params: [
      AnalyticsCore.Events.viewAllShoppingListsScreen,
      { 'No. of Shopping Lists': shoppingLists.length },
    ],
  })
  useFreshDeliveryDates()
  useMissingDatesPopup()
  const { bannerSlot, measureBanner } = useBannerSlot('ALL_SHOPPING_LISTS')

  return (
    <>
      <ScreenContainer
        testID="all-shopping-lists"
        mainHeader={i18n.t('merchantHomeScreen.myShoppingLists2')}
        style={styles.content}
        scrollViewProps={{
          refreshControl: <RefreshControl refreshing={false} onRefresh={refetchShoppingLists} />,
          onScroll: measureBanner,
          onContentSizeChange: measureBanner,
        }}
      >
        <ShoppingListRows lists={shoppingLists} />
        <AddButton
          testID="create-list"
          title={i18n.t('merchantHomeScreen.addShoppingList')}
          onPress={() => navigation.navigate(Routes.ADD_NEW_SHOPPING_LIST_BOTTOM_SHEET)}
        />
        <PromotionsBanner {...bannerSlot} style={PromotionsBanner.amongRows} />
      </ScreenContainer>
      {/* a change that waits for the line must not lock the lists away */}
      <LoadingOverlay loading={isChanging && !isOffline} />
    </>
  )
}

const { spacing } = theme
const styles = StyleSheet.create({ content: { gap: spacing[2], paddingBottom: spacing[6] } })

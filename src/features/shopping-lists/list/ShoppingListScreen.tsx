import { useEffect, useState } from 'react'
import { LayoutAnimation, StyleSheet, View } from 'react-native'
import { useCollapsingHeader } from '../../../components/hooks/useCollapsingHeader'
import { ScreenContainer } from '../../../components/layout/ScreenContainer'
import { LoadingOverlay } from '../../../components/overlays/LoadingOverlay'
import { ScreenLoadingOverlay } from '../../../components/overlays/ScreenLoadingOverlay'
import { showSnackbar } from '../../../components/snackbar/snackbar'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import type { ScreenProps } from '../../../navigation/routes'
import { useOfflineStatus } from '../../../services/connection'
import { ScreenWithListLoadingBackground } from '../../../theme/pictures/ScreenWithListLoadingBackground'
import { Text } from '../../../theme/Text'
import { theme } from '../../../theme/theme'
import { CRASH_SAFE_EASEIN_EASEOUT } from '../../../utils/constants'
import { CatalogueDeliveryDate } from '../../catalogue/CatalogueDeliveryDate'
import { PromotionsBanner } from '../../promotions/PromotionsBanner'
import { useBannerSlot } from '../../promotions/useBannerSlot'
import { type ActiveShoppingList, useActiveShoppingList } from '../activeShoppingList'
import { ShoppingListCatalogue } from './ShoppingListCatalogue'
import { ShoppingListMainHeader } from './ShoppingListMainHeader'
import { ShoppingListQuickFilters } from './ShoppingListQuickFilters'
import { ShoppingListSearch } from './ShoppingListSearch'
import { useShoppingListScreen } from './useShoppingListScreen'

/** The active list, and how much of each of its products is in the cart. */
export function ShoppingListScreen({ navigation, route }: ScreenProps<'SHOPPING_LIST_SCREEN'>) {
  const list = useActiveShoppingList()
  const isNew = route.params?.newList
  useEffect(() => {
    if (!isNew) return
    showSnackbar({ snackType: 'success', text: 'shoppingListScreen.listCreationSuccess' })
    navigation.setParams({ newList: false })
  }, [isNew, navigation])
  // search and chips belong to the list for which they were chosen
  return <OneList key={list.id} list={list} />
}

function OneList({ list }: { list: ActiveShoppingList }) {
  const { i18n } = useAppTranslations(['i18n'])
  const { isOffline } = useOfflineStatus()
  const screen = useShoppingListScreen(list)
  const { items, isLoading } = screen
  const { bannerSlot, measureBanner } = useBannerSlot('SHOPPING_LIST')
  const header = useCollapsingHeader({ productCount: items.length, onScroll: measureBanner })
  const [isTyping, setIsTyping] = useState(false)
  const isEmpty = items.length === 0
  const refresh = () => void screen.refresh()

  return (
    <ScreenContainer
      useStaticContainer
      applyScreenPaddings={false}
      showSeparator
      useAnimatedMainHeader
      collapseMainHeader={!header.isTitleShown}
      mainHeader={<ShoppingListMainHeader list={list} total={screen.total} />}
      headerBottom={
        <>
          <ShoppingListSearch
            text={screen.text}
            onChangeText={screen.type}
            onSubmit={screen.submitSearch}
            onCancel={screen.cancelSearch}
            isTyping={isTyping}
            onTypingChange={isNow => {
              LayoutAnimation.configureNext(CRASH_SAFE_EASEIN_EASEOUT)
              setIsTyping(isNow)
            }}
            canAdd={!list.isReadOnly}
            canSort={isLoading || !isEmpty}
          />
          <ShoppingListQuickFilters
            listId={list.id}
            categories={screen.categories}
            onChange={screen.chooseCategories}
          />
        </>
      }
    >
      <CatalogueDeliveryDate
        isExpanded={header.isDateExpanded}
        onExpand={header.expandDate}
        loadProductsOf={screen.loadItemsOf}
        refreshProducts={refresh}
      />
      <View style={theme.styles.flex}>
        <ScreenLoadingOverlay
          loading={isLoading}
          background={ScreenWithListLoadingBackground}
          style={theme.styles.flex}
        >
          {isEmpty && isTyping && screen.text ? (
            <Text variant="copyRegular" style={styles.noMatches}>
              {i18n.t('merchantShopScreen.shoppingList.noProductsFound')}
            </Text>
          ) : (
            (screen.isKnown || !screen.isError) && (
              <ShoppingListCatalogue
                // matches are looked at from their top
                key={screen.offlineSearchText}
                shoppingListItems={items}
                isNarrowed={screen.isNarrowed}
                ListHeaderComponent={<PromotionsBanner {...bannerSlot} style={PromotionsBanner.amongRows} />}
                isClientReadOnly={list.isReadOnly}
                removeItem={screen.removeItem}
                isSearching={screen.isSearching}
                isRefetching={screen.isRefetching}
                isFetchingNextPage={screen.isFetchingNextPage}
                onEndReached={screen.fetchNextPage}
                onRefresh={refresh}
                onTopReached={header.showTitle}
                {...header.scrollEvents}
              />
            )
          )}
        </ScreenLoadingOverlay>
        <LoadingOverlay
          loading={isLoading}
          showRetry={screen.isError && isEmpty && !(isOffline && screen.isKnown)}
          retry={refresh}
        />
      </View>
    </ScreenContainer>
  )
}

const styles = StyleSheet.create({ noMatches: { padding: theme.spacing[8], textAlign: 'center' } })

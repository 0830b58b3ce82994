import { ChevronRight, Container, DrillDownElement } from '@brenvo/design-system'
import { useNavigation } from '@react-navigation/native'
import { useAppTranslations } from '../../i18n/TranslationContext'
import { Routes } from '../../navigation/routes'
import { theme } from '../../theme/theme'
import { ShoppingListRows } from '../shopping-lists/all/ShoppingListRows'
import { useShoppingListsContext } from '../shopping-lists/ShoppingListsContext'

/** The way into each list of the unit. */
export function ListsOnHome() {
  const { i18n } = useAppTranslations(['i18n'])
  const navigation = useNavigation()
  const { shoppingLists } = useShoppingListsContext(['shoppingLists'])
  return (
    <Container gap="2">
      <ShoppingListRows lists={shoppingLists} />
      <DrillDownElement
        testID="show-all-lists"
        variation="highlight"
        title={i18n.t('merchantHomeScreen.showAllLists')}
        iconRight={<ChevronRight width={16} height={16} color={theme.colors.plum[50]} />}
        onPress={() => navigation.navigate(Routes.ALL_SHOPPING_LISTS_SCREEN)}
      />
    </Container>
  )
}

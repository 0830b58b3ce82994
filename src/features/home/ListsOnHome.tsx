import { useNavigation } from '@react-navigation/native'
import { Tile } from '../../components/tiles/Tile'
import { TileRightCount } from '../../components/tiles/TileRightCount'
import { Routes } from '../../navigation/routes'
import { setActiveShoppingList, toActiveList } from '../shopping-lists/activeShoppingList'
import { useShoppingListsContext } from '../shopping-lists/ShoppingListsContext'

/** The way into each list of the unit. */
export function ListsOnHome() {
  const navigation = useNavigation()
  const { shoppingLists } = useShoppingListsContext(['shoppingLists'])
  return shoppingLists.map(list => (
    <Tile
      key={list.id}
      testID={`shopping-list-${list.id}`}
      title={list.attributes.name}
      rightComponent={<TileRightCount number={list.attributes.numberOfItems} />}
      onPress={() => {
        setActiveShoppingList(toActiveList(list))
        navigation.navigate(Routes.SHOPPING_LIST_SCREEN)
      }}
    />
  ))
}

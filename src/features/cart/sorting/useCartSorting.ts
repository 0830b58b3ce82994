import { useNavigation } from '@react-navigation/native'
import { useAtom } from 'jotai'
import { useEffect } from 'react'
import {
  type CartReading,
  fetchBusinessGetCartByBusinessUnitsWithProducts,
} from '../../../data/cart/cartUpdates'
import { Routes } from '../../../navigation/routes'
import { logError } from '../../../services/logging'
import { ActionTypes } from '../../../services/synchronizer'
import { useAction } from '../../../services/useAction'
import { type CartSortOption, cartSortAtom, defaultSortOption } from './cartSorting'

/** The order in which the cart is shown. A choice counts once the cart has been read that way. */
export function useCartSorting(cart: CartReading) {
  const navigation = useNavigation()
  const [active, setActive] = useAtom(cartSortAtom)

  // what was just added stands first
  useAction(ActionTypes.NEW_CART_ITEM_ADDED, () => setActive(defaultSortOption))
  useEffect(() => () => setActive(defaultSortOption), [setActive])

  const apply = async (option: CartSortOption) => {
    try {
      await fetchBusinessGetCartByBusinessUnitsWithProducts({ ...cart, sort: option.type })
      setActive(option)
    } catch (error) {
      logError(`Error when fetching cart after updating cart sorting ${error}`)
    }
  }
  return {
    openSorting: () =>
      navigation.navigate(Routes.CART_FILTERS_BOTTOM_SHEET, {
        activeFilter: active,
        onApply: option => void apply(option),
      }),
  }
}

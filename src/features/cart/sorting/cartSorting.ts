import { atom } from 'jotai'
import type { CartSort } from '../../../data/cart/cartUpdates'
import type { TextKey } from '../../../i18n/texts/german'

/** An order for the rows of the cart. The shop service applies it. */
export type CartSortOption = { id: string; label: TextKey; type: CartSort }

const option = (id: string, name: string, type: CartSort): CartSortOption => ({
  id,
  label: `cartFiltersBottomSheet.filters.${name}` as TextKey,
  type,
})

export const filters = {
  filtersAlhabetically: [
    option('name-asc', 'alphabetically', 'name'),
    option('name-desc', 'reverseAlphabetically', '-name'),
  ],
  filtersByTimeAdded: [
    option('created-desc', 'lastAddedOnTop', '-created'),
    option('created-asc', 'lastAddedOnBottom', 'created'),
  ],
}

export const defaultSortOption = filters.filtersByTimeAdded[0] as CartSortOption

/** The order of this moment. Whatever reads the cart reads it that way, so that no screen turns the rows of another. */
export const cartSortAtom = atom(defaultSortOption)

import { type Atom, atom, useAtomValue } from 'jotai'
import { ATOM_IDS, atomWrapper, DefaultStoreHelper } from '../../services/atoms'
import { RELEVANCE, SORT_KEY_STRING } from '../../utils/constants'
import {
  type CategoryNode,
  type FilterSelection,
  getActiveFiltersNumber,
  getAnalyticsData,
  getFinalCategoriesConcatenated,
  getSortValue,
  initialSelection,
  makeFilters,
} from './filterSelection'

type FiltersState = {
  /** What the catalogue searches with. */
  filters: FilterSelection
  /** What is being chosen in the filter sheet. */
  unappliedFilters: FilterSelection
  activeCategory?: CategoryNode
}

/** The search conditions of all catalogues, beyond the search term. */
export const filtersAtom = atomWrapper<FiltersState>(
  { filters: initialSelection, unappliedFilters: initialSelection },
  ATOM_IDS.FILTERS,
)

/** Worked out once per change, so that readers get the same value until it is another one. */
const derive = <From, To>(from: Atom<From>, read: (value: From) => To) => atom(get => read(get(from)))

const filters = derive(filtersAtom, state => state.filters)
const unapplied = derive(filtersAtom, state => state.unappliedFilters)
const category = derive(filtersAtom, state => state.activeCategory)
const appliedForSearch = derive(filters, makeFilters)
const unappliedForSearch = derive(unapplied, makeFilters)
const sortValue = derive(filters, getSortValue)
const categoryCodes = derive(category, node => node && getFinalCategoriesConcatenated(node))
const appliedCount = derive(filters, getActiveFiltersNumber)
const unappliedCount = derive(unapplied, getActiveFiltersNumber)
const analytics = derive(unapplied, getAnalyticsData)

export const useRawFiltersAtom = () => ({ filters: useAtomValue(filters) })
export const useRawUnappliedFiltersAtom = () => ({ unappliedFilters: useAtomValue(unapplied) })
export const useRawActiveCategoryAtom = () => ({ activeCategory: useAtomValue(category) })
export const useAppliedAPICompatibleFilters = () => ({
  appliedAPICompatibleFilters: useAtomValue(appliedForSearch),
})
export const useUnappliedAPICompatibleFilters = () => ({
  unappliedAPICompatibleFilters: useAtomValue(unappliedForSearch),
})
export const useAppliedSortValue = () => ({ appliedSortValue: useAtomValue(sortValue) })
export const useFinalCategories = () => ({ finalCategories: useAtomValue(categoryCodes) })
export const useActiveFiltersNumber = () => ({ activeFiltersNumber: useAtomValue(appliedCount) })
export const useUnappliedFiltersNumber = () => ({ unappliedFiltersNumber: useAtomValue(unappliedCount) })
export const useAnalyticsDataAtom = () => ({ analyticsData: useAtomValue(analytics) })

const update = (change: (state: FiltersState) => Partial<FiltersState>) =>
  DefaultStoreHelper.defaultStoreSetter(filtersAtom, state => ({ ...state, ...change(state) }))

/** The ways to change the search conditions; they work outside of screens too. */
export const filterSetters = {
  setActiveCategory: (activeCategory?: CategoryNode) => update(() => ({ activeCategory })),
  handleFilter: (unappliedFilters: FilterSelection) => update(() => ({ unappliedFilters })),
  applyUnappliedFilters: () => update(state => ({ filters: state.unappliedFilters })),
  discardUnappliedFilters: () => update(state => ({ unappliedFilters: state.filters })),
  resetUnappliedFilters: () => update(() => ({ unappliedFilters: initialSelection })),
  resetAppliedFilters: () => update(() => ({ filters: initialSelection })),
  /** The category stays. */
  resetFilters: () => update(() => ({ filters: initialSelection, unappliedFilters: initialSelection })),
  /** What was being chosen and not applied is dropped. */
  resetSorting: () =>
    update(state => {
      const sorted = { ...state.filters, [SORT_KEY_STRING]: [RELEVANCE] }
      return { filters: sorted, unappliedFilters: sorted }
    }),
}

import { DefaultStoreHelper } from '../../services/atoms'
import {
  type CategoryNode,
  getActiveFiltersNumber,
  getAnalyticsData,
  getFinalCategoriesConcatenated,
  getSortValue,
  initialSelection,
  makeFilters,
} from './filterSelection'
import { filterSetters, filtersAtom } from './filterStore'

test.each([
  ['nothing chosen', initialSelection, { certifications: [] }],
  ['available', { available: ['available'] }, { available: true, certifications: [] }],
  ['not available', { available: ['notAvailable'] }, { available: false, certifications: [] }],
  ['chosen and taken back', { available: [], tags: [], promoPrice: [] }, { certifications: [] }],
  [
    'groups that the app has no field for',
    { certificationsOffer: ['bio'], salesUnit: ['1 L'], brand: ['x'], certificationsDietType: ['vegan'] },
    { salesUnit: ['1 L'], certifications: ['bio', 'x', 'vegan'] },
  ],
  [
    'flags and offers',
    { tags: ['OFFER'], promoPrice: ['true'] },
    { flags: ['OFFER'], promoPrice: true, certifications: [] },
  ],
])('the search is narrowed: %s', (_, selection, filters) => expect(makeFilters(selection)).toEqual(filters))

test('order, count and analytics of a selection', () => {
  const selection = { Sort: ['Z-A'], tags: ['OFFER'], salesUnit: [], available: ['available'] }
  expect([selection, initialSelection, {}].map(getSortValue)).toEqual(['-name', 'relevance', 'relevance'])
  expect([selection, initialSelection].map(getActiveFiltersNumber)).toEqual([2, 0])
  expect(getAnalyticsData(selection)).toEqual({
    selectedFilterKeys: ['Sort', 'flags', 'availability'],
    selectedFilterValues: ['Z-A', 'OFFER', 'available'],
  })
})

const node = (code: string, ...subCategories: CategoryNode[]): CategoryNode => ({
  code,
  name: code,
  parent: '',
  count: 1,
  subCategories,
})

test('a category stands for all below it', () => {
  expect(getFinalCategoriesConcatenated(node('A', node('B', node('B1'), node('B2')), node('C')))).toBe(
    'B1,B2,B,C,A',
  )
})

test('edits count once applied, and a new order drops those that were not', () => {
  const state = () => DefaultStoreHelper.defaultStoreGetter(filtersAtom)
  const offers = { Sort: ['A-Z'], tags: ['OFFER'] }
  filterSetters.setActiveCategory(node('A'))
  filterSetters.handleFilter(offers)
  expect(state().filters).toBe(initialSelection)
  filterSetters.applyUnappliedFilters()
  expect(state().filters).toBe(offers)

  filterSetters.handleFilter({ ...offers, available: ['available'] })
  filterSetters.resetSorting()
  const sorted = { Sort: ['Relevance'], tags: ['OFFER'] }
  expect(state()).toMatchObject({ filters: sorted, unappliedFilters: sorted })

  filterSetters.resetFilters()
  expect(state()).toEqual({
    filters: initialSelection,
    unappliedFilters: initialSelection,
    activeCategory: node('A'),
  })
})

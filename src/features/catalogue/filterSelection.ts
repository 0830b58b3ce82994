import type { ProductFilter, ShopService } from '@brenvo/api-client'
import { customSortToAPISortMapper, RELEVANCE, SORT_KEY_STRING } from '../../utils/constants'

// The groups of a filter selection, named as in the answers of the search.
export const TYPE_PACKAGING_UNIT = 'typePackagingUnit'
export const SALES_UNIT = 'salesUnit'
export const CATEGORIES = 'categories'
export const CERTIFICATIONS_COOLING_TEMPERATURE = 'certificationsCoolingTemperature'
export const CERTIFICATIONS_DIET_TYPE = 'certificationsDietType'
export const CERTIFICATIONS_OFFER = 'certificationsOffer'
export const CERTIFICATIONS_OTHER = 'certificationsOther'
export const CERTIFICATIONS = 'certifications'
export const AVAILABLE = 'available'
export const TAGS = 'tags'
export const PROMO_PRICE = 'promoPrice'
export const QUICK_FILTER_CATEGORIES = 'quickFilterCategories'

/** The chosen values by group. The group "Sort" holds the order and is no filter. */
export type FilterSelection = { readonly [group: string]: readonly string[] | undefined }

export const initialSelection: FilterSelection = { [SORT_KEY_STRING]: [RELEVANCE] }

/** Groups that the search knows by a field of their own. All others are certifications to it. */
const ownFields = [TYPE_PACKAGING_UNIT, SALES_UNIT, SORT_KEY_STRING, AVAILABLE, TAGS, PROMO_PRICE]

/** A selection as the product search takes it. What is left out there doesn't narrow the search. */
export function makeFilters(selection: FilterSelection) {
  const chosen = (group: string) => (selection[group]?.length ? [...selection[group]] : undefined)
  const available = chosen(AVAILABLE)
  return {
    salesUnit: chosen(SALES_UNIT),
    typePackagingUnit: chosen(TYPE_PACKAGING_UNIT),
    available: available?.includes(AVAILABLE),
    flags: chosen(TAGS) as ShopService.ProductFlag[] | undefined,
    certifications: Object.keys(selection)
      .filter(group => !ownFields.includes(group))
      .flatMap(group => selection[group] ?? []),
    promoPrice: chosen(PROMO_PRICE) && true,
  } satisfies Partial<ProductFilter>
}

/** The order as the search takes it; nothing for one that it doesn't know. */
export function getSortValue(selection: FilterSelection): ShopService.ProductSort | undefined {
  const [label = RELEVANCE] = selection[SORT_KEY_STRING] ?? []
  return customSortToAPISortMapper[label as keyof typeof customSortToAPISortMapper]
}

const chosenGroups = (selection: FilterSelection) =>
  Object.keys(selection).filter(group => selection[group]?.length)

/** How many groups narrow the search. */
export const getActiveFiltersNumber = (selection: FilterSelection): number =>
  chosenGroups(selection).filter(group => group !== SORT_KEY_STRING).length

/** What was chosen, in the words of the product analytics. */
export function getAnalyticsData(selection: FilterSelection) {
  const names: Record<string, string> = { [TAGS]: 'flags', [AVAILABLE]: 'availability' }
  return {
    selectedFilterKeys: chosenGroups(selection).map(group => names[group] ?? group),
    selectedFilterValues: Object.values(selection).flatMap(values => values?.filter(Boolean) ?? []),
  }
}

/** A category with those below it that hold products. */
export type CategoryNode = {
  code: string
  name: string
  parent: string
  /** Products in it and below it. */
  count: number
  subCategories: CategoryNode[]
}

/** The condition that finds the products of a category and of all below it. */
export const getFinalCategoriesConcatenated = ({
  code,
  subCategories,
}: Pick<CategoryNode, 'code' | 'subCategories'>): string =>
  [...subCategories.map(getFinalCategoriesConcatenated), code].join()

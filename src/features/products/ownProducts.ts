import { allNonAPITypePackagingUnitMap, CategoryValue, OWN_PRODUCT_CATEGORIES } from '@brenvo/toolbox'
import type { AppTexts } from '../../i18n/translate'

// Products that customers keep themselves, for merchants without an integration.

/** The packagings that a category offers, and the group of their texts. */
export function getSelectedTypePackagingUnits(
  category: string,
  packaging = '',
): [packagings: string[], textGroup: string] {
  const { OTHER, BEVERAGES } = CategoryValue
  const known = category === '' ? BEVERAGES : OWN_PRODUCT_CATEGORIES.find(({ key }) => key === category)
  if (!known || known === OTHER) return [[packaging], category]
  return [Object.values(known.unitMap), known.translationKey]
}

/** "Getränke" for "beverages". One that the app doesn't know stays as it is. */
export function getTranslatedCategory(category: string, t: AppTexts['t']): string {
  const [, textGroup] = getSelectedTypePackagingUnits(category)
  return t(`merchantShopScreen.nonApi.categories.${textGroup}`, { defaultValue: category })
}

type OwnProduct = { category?: string; salesUnit?: string; typePackagingUnit?: string }

/** What stands below the name: "0,5 l (Flasche)". */
export function getTranslatedSubtitle(
  { category, salesUnit, typePackagingUnit }: OwnProduct,
  t: AppTexts['t'],
): string {
  if (!typePackagingUnit) return salesUnit ?? ''
  return `${salesUnit ?? ''} (${getTranslatedPackaging(typePackagingUnit, t, category ?? '')})`
}

/** Orders don't keep a product's category; all categories that offer a packaging call it the same. */
const categoryOffering = (packaging: string) =>
  OWN_PRODUCT_CATEGORIES.find(({ unitMap }) => Object.hasOwn(unitMap, packaging))?.key ?? ''

/** A shrink pack is stored in two spellings; this is the one that the form offers. */
export const getPackagingId = (packaging: string): string =>
  (Object.hasOwn(allNonAPITypePackagingUnitMap, packaging) && allNonAPITypePackagingUnitMap[packaging]) ||
  packaging

/** "Stück" for "piece". What a person or a merchant wrote himself stays as it is. */
export function getTranslatedPackaging(
  packaging: string,
  t: AppTexts['t'],
  category = categoryOffering(packaging),
): string {
  const [, textGroup] = getSelectedTypePackagingUnits(category)
  return t(`merchantShopScreen.nonApi.${textGroup}.${getPackagingId(packaging)}`, { defaultValue: packaging })
}

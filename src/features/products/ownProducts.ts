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

type OwnProduct = { category?: string; salesUnit?: string; typePackagingUnit?: string }

/** What stands below the name: "0,5 l (Flasche)". */
export function getTranslatedSubtitle(
  { category = '', salesUnit = '', typePackagingUnit }: OwnProduct,
  t: AppTexts['t'],
): string {
  if (!typePackagingUnit) return salesUnit
  const [, textGroup] = getSelectedTypePackagingUnits(category)
  const key = allNonAPITypePackagingUnitMap[typePackagingUnit] ?? typePackagingUnit
  const packaging = t(`merchantShopScreen.nonApi.${textGroup}.${key}`, { defaultValue: typePackagingUnit })
  return `${salesUnit} (${packaging})`
}

import type { Money, ProductMetadata, Product as ProductRecord } from '@brenvo/api-client'
import { convertNutritionContents } from '@brenvo/toolbox'
import type { AppTexts } from '../../i18n/translate'
import { PDP_ATTRIBUTE_DEFAULT_PLACEHOLDER } from '../../utils/constants'
import { formatPrice } from '../../utils/formatPrice'
import { describeProduct } from './productAnalytics'
import { productTagBuilder } from './productTags'

/** The marks that product details show. */
export const PDP_CERTIFICATION_KEYS = [
  'fish_asc',
  'bio',
  'trademark_mirel',
  'low_cost',
  'high_convenience',
  'trademark_velunde',
  'fairtrade',
  'halal',
  'kosher',
  'lactosefree',
  'fish_msc',
  'special_nutrion',
  'seasonal_sweets',
  'vegetarian',
  'vegan',
  'declaration_free',
  'allergen_free',
  'gluten_free',
  'cool',
  'dry',
  'freeze',
  'togo',
] as const
type CertificationKey = (typeof PDP_CERTIFICATION_KEYS)[number]

const ORGANIC_INSPECTION = 'Öko-Kontrollstelle'
export const COUNTRY_OF_ORIGIN = 'Ursprungsland'

/** A product as its details show it. */
export type ProductModel = ReturnType<typeof makeProduct>

/** `t` is that of the screen, so that a change of the language makes the texts anew. */
export function makeProduct(record: ProductRecord, t: AppTexts['t']) {
  // Whatever the merchant didn't tell is missing, or null.
  const metadata: Nullable<ProductMetadata> = record.metadata ?? {}
  const extra = metadata.extraAttributes
  const { all: flags } = productTagBuilder(record.flags)
  return {
    flags,
    name: record.name,
    ...makePrices(record),
    isActive: record.active,
    category: metadata.category?.name,
    directSku: record.directSku,
    merchantSku: record.merchantSku || PDP_ATTRIBUTE_DEFAULT_PLACEHOLDER,
    description: extra?.description,
    regulatedName: metadata.regulatedName ?? undefined,
    packagingType: record.typePackagingUnit || PDP_ATTRIBUTE_DEFAULT_PLACEHOLDER,
    containerSize: record.price?.baseUnit?.name || record.salesUnit || PDP_ATTRIBUTE_DEFAULT_PLACEHOLDER,
    bodyAttributes: makeBodyAttributes(metadata.bodyAttributes ?? [], extra?.countryOfOrigin),
    certifications: inPairs(makeCertifications(metadata.certifications ?? [], t)),
    typeSingleUnit: extra?.typeSingleUnit,
    imageMasterUrls: metadata.imageMasterUrls ?? [],
    nutritionTables: makeNutritionTables(metadata.nutrients),
    countryOfOrigin: extra?.countryOfOrigin,
    headerAttributes: (metadata.headerAttributes ?? []).filter(
      ({ text, title }) => text && title === ORGANIC_INSPECTION,
    ),
    certificationImageUrls: metadata.certificationImageUrls?.map(url => ({ url })),
    attributes: groupByTitle(metadata.attributes ?? []),
    brand: extra?.brand,
    allergens: (metadata.allergens ?? []).map(({ description }) => description).filter(Boolean),
    articleDataSheets: (metadata.articleDataSheets ?? [])
      .filter(({ url }) => url)
      .map(({ name, url }) => ({ name: name || url, url })),
    /** As it came, for cart and lists. */
    rawProductForBackend: record,
    preOrderMessage: flags.includes('PREORDER')
      ? t('productDetailsBottomSheet.preorderLegalMessage')
      : undefined,
  }
}

type Nullable<T> = { [Key in keyof T]?: T[Key] | null }

const format = (money: Partial<Money> | undefined) =>
  money?.value == null
    ? undefined
    : formatPrice({ price: money.value, decimalPrecision: money.decimalPrecision ?? 0 })

/** Details tell the price of the first sales unit, beside its regular one while it is on offer. */
function makePrices({ price }: ProductRecord) {
  const unit = price?.salesUnits?.[0]
  const base = (unit?.promoPrice && unit.price) || unit?.total
  return {
    basePrice: format(base),
    promoPrice: format(unit?.promoPrice),
    discountPrice: unit?.reductionLabel,
  }
}

/** Each "#### Title", a line break and the information. The country is left out where it has a place of its own. */
const makeBodyAttributes = (texts: readonly string[], countryOfOrigin: string | undefined) =>
  texts
    .filter(text => text.startsWith('####'))
    .map(text => {
      const [heading = '', ...lines] = text.split('\n')
      return { title: heading.slice(5), info: lines.join('\n') }
    })
    .filter(({ title, info }) => info && !(countryOfOrigin && title === COUNTRY_OF_ORIGIN))

const isShown = (key: string): key is CertificationKey =>
  (PDP_CERTIFICATION_KEYS as readonly string[]).includes(key)

const makeCertifications = (marks: NonNullable<ProductMetadata['certifications']>, t: AppTexts['t']) =>
  marks.flatMap(({ url, title, key }) =>
    url && title && isShown(key) ? [{ url, title: t(`filters.${key}`), type: key }] : [],
  )

const inPairs = <Entry>(entries: Entry[]): Entry[][] =>
  entries.flatMap((_, index) => (index % 2 === 0 ? [entries.slice(index, index + 2)] : []))

const makeNutritionTables = (tables: ProductMetadata['nutrients'] | null) =>
  [tables?.table1, tables?.table2]
    .filter(table => table?.rows?.length)
    .map(table => ({
      name: table?.header?.name ?? '',
      perStandard: table?.header?.perStandard ?? '',
      rows: convertNutritionContents(table?.rows).filter(({ name, perStandard }) => name && perStandard),
    }))

/** The titles in the order in which they first come up, each with its entries. */
function groupByTitle<Entry extends { title: string }>(entries: readonly Entry[]): [string, Entry[]][] {
  const titles = new Set(entries.map(({ title }) => title))
  return [...titles].map(title => [title, entries.filter(entry => entry.title === title)])
}

/**
 * The merchant's number of the product to offer in place of another, or an empty text. What is only sold out here
 * is replaced for now, what is gone is succeeded.
 */
export function getSuccessorOrReplacementSku({
  locationAvailable,
  substitutions,
}: Partial<Pick<ProductRecord, 'locationAvailable' | 'substitutions'>>): string {
  const { successorId, replacementId } = substitutions ?? {}
  return (locationAvailable ? replacementId || successorId : successorId || replacementId) || ''
}

/** What product analytics learns about a product whose details were opened. */
export function makeDataForAnalytics({ product }: { product: ProductModel }) {
  const record = product.rawProductForBackend
  return {
    ...describeProduct(record, record.price?.salesUnits?.[0]),
    Flags: product.flags,
    Category: product.category ?? '',
    Packaging: product.packagingType,
    'Container Size': product.containerSize,
  }
}

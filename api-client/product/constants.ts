import { constants, resource, type ValueOf } from '../core/constants'

export const CategorySource = constants({
  AKENEO: 'AKENEO',
  MIREL_VOSTARI: 'MIREL-VOSTARI',
  CUSTOMER: 'CUSTOMER',
})
export type CategorySource = ValueOf<typeof CategorySource>

export const Flag = constants({
  PREORDER: 'PREORDER',
  DELIVERY_ISSUES: 'DELIVERY_ISSUES',
  SEASONAL: 'SEASONAL',
  OWN_BRAND: 'OWN_BRAND',
  DISCONTINUED: 'DISCONTINUED',
  OFFER: 'OFFER',
  SHORT_TERM_NOT_AVAILABLE: 'SHORT_TERM_NOT_AVAILABLE',
  LONG_TERM_NOT_AVAILABLE: 'LONG_TERM_NOT_AVAILABLE',
  PROCUREMENT_ITEMS: 'PROCUREMENT_ITEMS',
  TO_BE_SOLD_OUT: 'TO_BE_SOLD_OUT',
})
export type Flag = ValueOf<typeof Flag>

export const MetadataMappingStatus = constants({ ACTIVE: 'active', INACTIVE: 'inactive' })
export type MetadataMappingStatus = ValueOf<typeof MetadataMappingStatus>

export const PackageUnit = constants({
  PIECE: 'PIECE',
  GRAM: 'GRAM',
  KILOGRAM: 'KILOGRAM',
  LITER: 'LITER',
  MILLILITER: 'MILLILITER',
  MILLIGRAM: 'MILLIGRAM',
})
export type PackageUnit = ValueOf<typeof PackageUnit>

export const Precision = constants({ EQUAL: 'EQUAL', SMALLER_THAN: 'SMALLER_THAN' })
export type Precision = ValueOf<typeof Precision>

export const ProductStatus = constants({
  ACTIVE: 'ACTIVE',
  UNAVAILABLE: 'UNAVAILABLE',
  INACTIVE: 'INACTIVE',
  DELETED: 'DELETED',
})
export type ProductStatus = ValueOf<typeof ProductStatus>

export const ProductType = constants({ API: 'API', NONAPI: 'NONAPI' })
export type ProductType = ValueOf<typeof ProductType>

export const ReleaseStatus = constants({
  DIRECT_RELEASE: 'DIRECT_RELEASE',
  WAS_DIRECT_RELEASE: 'WAS_DIRECT_RELEASE',
})
export type ReleaseStatus = ValueOf<typeof ReleaseStatus>

// By kind of record: the type of its resources, and the values of attributes that only it has.

export const Product = resource('products')
export const Attribute = { type: constants({ STRING: 'STRING', BOOL: 'BOOL', INT: 'INT', NUMBER: 'number' }) }
export const GoldenRecordMetadata = {
  source: constants({ AKENEO: 'AKENEO', MIREL_VOSTARI: 'MIREL-VOSTARI' }),
}
export const PrecisionValue = {
  unit: constants({ GRAM: 'GRAM', MILLIGRAM: 'MILLIGRAM', MICROGRAM: 'MICROGRAM' }),
}

import type { Fields } from '../../components/inputs/useFields'
import { getPackagingId } from '../products/ownProducts'
import type {
  Connection,
  CreateUGCProductInput,
  UGCProduct,
  UpdateUGCProductInput,
} from './ownProductOperations'

const PRODUCT_FIELD_MAX_LENGTHS = {
  name: 70,
  containerSize: 25,
  packaging: 20,
  productNumber: 25,
  otherInformation: 120,
}
const max = PRODUCT_FIELD_MAX_LENGTHS

/** What is typed. */
export const productFields = {
  name: { label: 'productDetailsTemplate.name', maxLength: max.name },
  salesUnit: {
    label: 'productDetailsTemplate.containerSize',
    maxLength: max.containerSize,
    isOptional: true,
  },
  merchantSku: {
    label: 'productDetailsTemplate.productNumber',
    maxLength: max.productNumber,
    isOptional: true,
  },
  description: {
    label: 'productDetailsTemplate.otherInformation',
    maxLength: max.otherInformation,
    isOptional: true,
  },
} satisfies Fields<string>

/** What is typed, and what is chosen. */
export const productRules = {
  ...productFields,
  category: { isOptional: true },
  typePackagingUnit: { maxLength: max.packaging },
} as const

export type ProductTexts = Record<keyof typeof productRules, string>
export type UGCProductFormValues = ProductTexts & { id: string }

export const toFormValues = (product: UGCProduct | null | undefined): UGCProductFormValues => ({
  id: product?.directSku ?? '',
  name: product?.name ?? '',
  category: product?.metadata?.category?.name ?? '',
  salesUnit: product?.salesUnit ?? '',
  typePackagingUnit: getPackagingId(product?.typePackagingUnit ?? ''),
  merchantSku: product?.merchantSku ?? '',
  description: product?.description ?? '',
})

const withoutEmptyNotes = ({ merchantSku, description, ...texts }: ProductTexts) => ({
  ...texts,
  merchantSku: merchantSku || undefined,
  description: description || undefined,
})

export const toCreateInput = (texts: ProductTexts, connection: Connection): CreateUGCProductInput => ({
  ...withoutEmptyNotes(texts),
  ...connection,
  salesUnit: texts.salesUnit || undefined,
})

/** An emptied package size is sent as it is. */
export const toUpdateInput = (texts: ProductTexts, id: string): UpdateUGCProductInput => ({
  ...withoutEmptyNotes(texts),
  id,
})

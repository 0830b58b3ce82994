import { type ErrorDocument, ShopService } from '@brenvo/api-client'
import { translate } from '../../i18n/translate'

/** One reason why the partner wholesaler refused an order. Its code is a number that travels as text. */
export type PartnerOrderError = NonNullable<ErrorDocument['errors']>[number]
type Code = string | number | undefined

/** The product has a successor, which the message names. */
export const REPLACEMENT_PRODUCT_ERROR_CODE = 2005
/** The order reference is too long. */
const TEXT_IS_TOO_LONG_ERROR_CODES = [1048, 1070]
/** The order reference is missing, or holds signs that the partner doesn't take. */
const TEXT_IS_INVALID_ERROR_CODES = [1060, 1071]

const isSameCode = (a: Code, b: Code) => Number(a) === Number(b)

/** The refusal that is being shown. */
export const mirelErrorManager = {
  errors: [] as PartnerOrderError[],

  /** The first error of each code: the same refusal of ten products is told once. */
  get uniqErrors(): PartnerOrderError[] {
    return this.errors.filter(
      ({ code }, index) => this.errors.findIndex(other => other.code === code) === index,
    )
  },
  getUniqErrorByCode(code: Code): PartnerOrderError | undefined {
    return this.errors.find(error => isSameCode(error.code, code))
  },
  /** One product per code. */
  get flattenedDirectSkusFromErrors(): string[] {
    return this.uniqErrors.map(({ meta }) => meta?.directSku).filter(sku => typeof sku === 'string')
  },
  resetErrors() {
    this.errors = []
  },
}

export const StaticErrorHandler = {
  isTextTooLongError: (code: Code) => TEXT_IS_TOO_LONG_ERROR_CODES.includes(Number(code)),
  isTextInvalidError: (code: Code) => TEXT_IS_INVALID_ERROR_CODES.includes(Number(code)),
  generateErrorTitleByCode: (code: Code) => textOf(code, 'title'),
  generateErrorMessageByCode: (code: Code) => textOf(code, 'message'),
}

/** The partner's codes grow; the texts can be completed from afar. */
const textOf = (code: Code, part: 'title' | 'message') =>
  translate(`cartListScreen.orderErrors.${code}.${part}`, {
    defaultValue: translate(`cartListScreen.orderErrors.unspecific.${part}`),
  })

/** How the shop service says that a day can no longer be ordered for. */
const DPS_ERROR_MESSAGES = {
  delivery: 'Deadline for delivery',
  pickup: 'Pick_up at',
  pickupDeadline: 'Deadline for pick_up',
}

/** Which of the two dates made the shop refuse an order, if it was one of them. */
export function getOrderDeliveryTypeError(
  error: { status: number; body?: ErrorDocument } | null | undefined,
): ShopService.OrderDeliveryType | undefined {
  if (error?.status !== 400) return undefined
  for (const { detail } of error.body?.errors ?? []) {
    if (!detail) return undefined
    const says = (text: string) => detail.includes(text)
    if (says(DPS_ERROR_MESSAGES.pickup) || says(DPS_ERROR_MESSAGES.pickupDeadline)) {
      return ShopService.OrderDeliveryType.PICK_UP
    }
    if (says(DPS_ERROR_MESSAGES.delivery)) return ShopService.OrderDeliveryType.DELIVERY
  }
  return undefined
}

const ids = [
  'DEFAULT',
  'ZYT',
  'QOV',
  'HELP',
  'CUSTOMER_NUMBER_HINT',
  'MERCHANT_EMAIL_HINT',
  'PERMISSION_RESULT_DENIED',
  'PERMISSION_RESULT_BLOCKED',
  'PERMISSION_RESULT_UNAVAILABLE',
  'COMPANY_NAME_HINT',
  'EMAIL_HINT',
  'PHONE_HINT',
  'PASSWORD_INFO',
  'CONTAINER_SIZE_HINT',
  'NO_PRODUCTS',
  'CONFIRM_REMOVE',
  'CONFIRM_REMOVE_OVERSHOOT',
  'MIREL_DATA_SYNC',
  'CONSENT_BASED_CAMPAIGN',
  'PREORDER',
  'SHOP_REPLACED',
  'CART_UNSYNC',
  'CART_HAS_INACTIVE_ITEMS',
  'ORDER_NOT_PLACED',
  'PAID_OTHER_SUM',
  'PAID_CART_ORDERED',
  'PAYMENT_NOT_CHECKED',
  'CONVERT_CART_TO_ORDER_ERROR',
  'CONVERT_CART_TO_ORDER_MANY_ERRORS',
  'CHANGE_EMAIL_HINT',
  'CHANGE_EMAIL_CONFIRM',
  'PHONE_HINT_ON_PROFILE',
] as const

type PopupId = (typeof ids)[number]

/** The ids of popups. While a popup is queued or visible, further requests with its id are ignored. */
export const POPUP_ID = Object.fromEntries(ids.map(id => [id, id])) as { [Id in PopupId]: Id }

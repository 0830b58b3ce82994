// A leaf: values that screens share. It imports nothing, so that everything may read it.

/** The country of every business unit that is made in the app; its form doesn't ask. */
export const CREATE_BUSINESS_UNIT_COUNTRY = 'Deutschland'

/** The parent of all top-level categories. */
export const ROOT_CATEGORY_PARENT_CODE = 'master'

/** Stands for what a product doesn't tell about itself. */
export const PDP_ATTRIBUTE_DEFAULT_PLACEHOLDER = '-'

/** The largest amount of one product. */
export const MAX_ADD_TO_CART_VALUE = 9999
/** The amount of a stepper whose field is empty, and of the units that aren't the one in the cart. */
export const ITEM_IS_NOT_IN_THE_CART_AMOUNT = -1

/** Given wherever a list is missing, so that "nothing" stays the same value from one drawing to the next. */
export const stableEmptyArray: never[] = []

/** Begins the line that developers read when a screen shows a message about a failure. */
export const SNACKBAR_IS_SHOWN_LOG = 'Snackbar is shown because of error in'

/** Of a view that nobody has measured yet. */
export const DEFAULT_LAYOUT = { x: 0, y: 0, width: 0, height: 0 }

/** How many characters a field takes. */
export const TEXT_INPUT_MAX_LENGTH = {
  /** Postal code. */
  five: 5,
  /** House number. */
  nine: 9,
  /** Name of a shopping list. */
  twenty: 20,
  /** Order reference. */
  thirtyFive: 35,
  /** Names and phone number in the profile. */
  oneHundred: 100,
  /** Message to the merchant. */
  twoHundredThirtyThree: 233,
  /** Feedback, and why an account is deleted. */
  twoHundredFiftyFive: 255,
} as const

/** For `LayoutAnimation`. Removed views just go: animating them crashes some Android phones. */
export const CRASH_SAFE_EASEIN_EASEOUT = {
  duration: 300,
  create: { type: 'easeInEaseOut', property: 'opacity' },
  update: { type: 'easeInEaseOut' },
} as const

/** So long before its deadline, a delivery date counts down. */
export const DEFAULT_EXPIRATION_SOON_MILLISECONDS = 2 * 60 * 60 * 1000

// The order of the catalogue, as filters hold it and as the shop service is asked for it.

/** The group of a filter selection that holds the order; it is no filter. */
export const SORT_KEY_STRING = 'Sort'
export const RELEVANCE = 'Relevance'
export const ASC = 'A-Z'
export const DESC = 'Z-A'
export const customSortToAPISortMapper = { [RELEVANCE]: 'relevance', [ASC]: 'name', [DESC]: '-name' } as const

// Looks beside the scales of the theme. Eight digits end with the opacity.

export const COLOUR_PLUM_5 = '#F6F4FB'
export const BLUE_GREY_20 = '#1D2A4320'
export const COLOR_WHITE_67 = '#FFFFFFAA'
export const COLOUR_WHITE_80 = '#FFFFFFCC'
export const COLOUR_BACKGROUND_40 = '#F5F3F466'

export const SPACING_XXXS = 1
export const SPACING_XXS = 2
export const SPACING_10 = 10
export const SPACING_11 = 11
export const SPACING_15 = 15
export const SPACING_23 = 23
export const SPACING_25 = 25
export const BORDER_WIDTH_0_6 = 0.6
export const BORDER_WIDTH_1_5 = 1.5
export const BORDER_WIDTH_2 = 2
export const BORDER_WIDTH_3 = 3
export const BORDER_RADIUS_1 = 1
export const BORDER_RADIUS_5 = 5
export const BORDER_RADIUS_7 = 7
export const BORDER_RADIUS_12 = 12
export const BORDER_RADIUS_15 = 15
export const BORDER_RADIUS_22 = 22
export const BORDER_RADIUS_24 = 24
export const BORDER_RADIUS_30 = 30
export const BORDER_RADIUS_31 = 31
export const BORDER_RADIUS_53 = 53

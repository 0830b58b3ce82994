import { LanguageSupported } from '../i18n/languages'

export type PriceFormat = { minimumFractionDigits: number; maximumFractionDigits: number }

type Price = {
  /** In minor units: 1440 with precision 2 is 14.40. */
  price: number
  decimalPrecision: number
  /** Settles how many digits are shown, whatever the precision. */
  numberFormatOptions?: PriceFormat
  /** Euro where none is named. */
  currency?: string | null
}

const digits = (count: number): PriceFormat => ({
  minimumFractionDigits: count,
  maximumFractionDigits: count,
})

/** An amount of money as the trade writes it, in German notation whatever the app's language: "1.234,56 €". */
export function formatPrice({ price, decimalPrecision, numberFormatOptions, currency }: Price) {
  const format = numberFormatOptions ?? digits(decimalPrecision)
  const amount = roundTo(format.maximumFractionDigits, price, decimalPrecision)
  return formatterFor({ style: 'currency', currency: currency || 'EUR', ...format }).format(amount)
}

/** The reduction on a chip; `price` is whole percent: 15 reads "-15 %". */
export function formatDiscountTag({ price, decimalPrecision, numberFormatOptions }: Price) {
  const format = numberFormatOptions ?? digits(decimalPrecision)
  return formatterFor({ style: 'percent', signDisplay: 'always', ...format }).format(-price / 100)
}

const IN_CENTS = formatsFor(digits(2))
const IN_TENTHS_OF_CENTS = formatsFor(digits(3))

/** Merchants with delivery dates price to the tenth of a cent, which only rows of single products show. */
export const PRICE_FORMAT_LOOKUP = (merchantHasDeliveryDates: boolean) =>
  merchantHasDeliveryDates ? IN_TENTHS_OF_CENTS : IN_CENTS

function formatsFor(product: PriceFormat) {
  const sum = digits(2)
  return {
    SHOPPING_LIST_ITEMS: product,
    MERCHANT_CATALOGUE_ITEMS: product,
    CART_PRICE_SUMMARY: sum,
    CART_LIST_ITEMS: sum,
    ORDER_DETAIL_PRICE_SUMMARY: sum,
    ORDER_DETAIL_ITEMS: sum,
    ORDER_HISTORY_ITEMS: sum,
  }
}

/** Half a cent goes up. iPhones' own formatter would round it to the even neighbour. */
function roundTo(shown: number, value: number, precision: number) {
  if (precision <= shown) return value / 10 ** precision
  return (Math.sign(value) * Math.round(Math.abs(value) / 10 ** (precision - shown))) / 10 ** shown
}

const formatters = new Map<string, Intl.NumberFormat>()

/** Making a formatter takes a hundred times as long as using it, and lists show many prices. */
function formatterFor(options: Intl.NumberFormatOptions) {
  const key = Object.values(options).join()
  const known = formatters.get(key)
  if (known) return known
  const made = new Intl.NumberFormat(LanguageSupported.german.locale, options)
  formatters.set(key, made)
  return made
}

import type { ShopService } from '@brenvo/api-client'
import type { TextKey } from '../../i18n/texts/german'
import { theme } from '../../theme/theme'

type Flag = ShopService.ProductFlag
type TagStyle = {
  tagViewStyle: { backgroundColor: string }
  tagTextStyle: { color: string }
  translation: TextKey
}

const { bluewhale, green, melon, plum, yellow } = theme.colors

const group = (backgroundColor: string, flags: Flag[]): [Flag, TagStyle][] =>
  flags.map(flag => [
    flag,
    {
      tagViewStyle: { backgroundColor },
      tagTextStyle: { color: bluewhale[100] },
      // what is procured on demand reads like what is ordered ahead
      translation: `availabilityFlags.${flag === 'PROCUREMENT_ITEMS' ? 'PREORDER' : flag}`,
    },
  ])

/** How a product's flags look, in the order in which they are shown everywhere. */
export const fixedTagStyles = new Map<string, TagStyle>([
  ...group(melon[20], ['INACTIVE', 'LONG_TERM_NOT_AVAILABLE', 'SHORT_TERM_NOT_AVAILABLE']),
  ...group(green[50], ['OFFER', 'PRICE_A', 'PRICE_M', 'PRICE_S', 'PRICE_T']),
  ...group(yellow[20], [
    'DELIVERY_ISSUES',
    'DISCONTINUED',
    'TO_BE_SOLD_OUT',
    'PREORDER',
    'PROCUREMENT_ITEMS',
    'SEASONAL',
  ]),
  ...group(plum[5], ['GASTRO', 'INDIVIDUAL', 'OWN_BRAND']),
])
const order = [...fixedTagStyles.keys()]

const unavailable: readonly string[] = [
  'INACTIVE',
  'SHORT_TERM_NOT_AVAILABLE',
  'LONG_TERM_NOT_AVAILABLE',
] satisfies Flag[]

const isUnavailable = (tags: readonly string[]) => tags.some(tag => unavailable.includes(tag))

/**
 * A product's flags in their order: `all` for its details, `formatted` for a row, where a product that can't be
 * ordered tells only why. Flags that the app doesn't know come first; they draw nothing.
 */
export function productTagBuilder<Tag extends string>(tags: readonly Tag[] | null = []) {
  const all = [...(tags ?? [])].sort((a, b) => order.indexOf(a) - order.indexOf(b))
  return { all, formatted: isUnavailable(all) ? all.slice(0, 1) : all }
}

/** Whether no amount can be given for a product. */
export const isProductDisabled = ({ tags, active }: { tags?: readonly string[] | null; active?: boolean }) =>
  active !== true || isUnavailable(tags ?? [])

import type { SelectedCart } from '../../../data/cart/cartDocument'

const given = (values: (string | undefined)[]) => values.filter(Boolean)

/** What product analytics learns about a cart. */
export function makeDataForAnalytics({ cartItems }: Pick<SelectedCart, 'cartItems'>) {
  const products = cartItems.map(({ product }) => product)
  const flags = products.flatMap(product => product.flags ?? [])
  return {
    Flags: flags,
    Quantity: cartItems.reduce((sum, { amount }) => sum + amount, 0),
    '# flags': flags.length,
    Categories: given(products.map(({ metadata }) => metadata?.category?.name)),
    Packagings: given(products.map(({ typePackagingUnit }) => typePackagingUnit)),
    'Article Names': products.map(({ name }) => name),
    'Article Numbers': products.map(({ directSku }) => directSku),
    'Container Sizes': given(products.map(({ salesUnit }) => salesUnit)),
  }
}

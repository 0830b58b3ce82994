import type { Cart, CartDocument, CartItem, Product, Resource } from '@brenvo/api-client'

/** A cart belongs to a delivery address and to the unit of the merchant that serves it. */
export type CartPair = Pick<Cart, 'customerBusinessUnitUuid' | 'merchantBusinessUnitUuid'>

/** The new amount of one product in one cart, as it is sent and stored. */
export type CartChange = CartPair & {
  directSku: string
  /** The new total, not a difference. */
  attributes: { amount: number; salesUnit?: string }
  /** What a new row shows until the cart is read again. */
  productToAdd?: Product
  /** The cart didn't hold the product before. */
  shouldAdd?: boolean
  /** yyyy-MM-dd; prices depend on it. */
  deliveryDate?: string
}

/** The cart as screens read it. */
export type SelectedCart = {
  cartID: string
  cartItems: (Pick<CartItem, 'amount' | 'product' | 'price'> & { id: string; salesUnitId: string })[]
  cartSummary: Cart
}

export function getCartSelector(cart: CartDocument): SelectedCart {
  const { data } = cart
  return {
    cartID: data.id,
    cartItems: rowsOf(cart)
      .filter(({ attributes }) => attributes.product)
      .map(({ id, attributes: { amount, product, salesUnit, price } }) => ({
        id,
        amount,
        product,
        salesUnitId: salesUnit,
        price,
      })),
    cartSummary: data.attributes,
  }
}

type Row = Resource<CartItem>
/** An empty cart may come without any, or with null. */
const rowsOf = ({ included }: CartDocument): Row[] => included ?? []
const isRowOf = (directSku: string) => (row: Row) => row.attributes.directSku === directSku

/**
 * The cart with a change that the service may not know yet. Totals stay until it answers. A row at 0 can be kept for
 * a moment: else the next row moves under the finger that is still tapping.
 */
export function showChange(
  cart: CartDocument,
  { directSku, attributes: { amount, salesUnit }, productToAdd }: CartChange,
  keepsEmptyRow = false,
): CartDocument {
  const included = rowsOf(cart)
  const isIt = isRowOf(directSku)
  if (amount === 0 && !keepsEmptyRow) return { ...cart, included: included.filter(row => !isIt(row)) }
  if (included.some(isIt)) {
    const change = { amount, ...(salesUnit && { salesUnit }) }
    return { ...cart, included: included.map(row => (isIt(row) ? withAttributes(row, change) : row)) }
  }
  if (amount === 0 || !productToAdd) return cart
  const added: Row = {
    id: directSku,
    type: 'cart-item',
    attributes: {
      amount,
      directSku,
      salesUnit: salesUnit ?? '',
      price: productToAdd.price,
      product: productToAdd,
    },
  }
  return { ...cart, included: [added, ...included] }
}

/** Takes totals and the changed row from the service's answer. Other rows may hold changes that it hasn't seen. */
export function mergeAnswer(cart: CartDocument, answer: CartDocument, directSku: string): CartDocument {
  const isIt = isRowOf(directSku)
  const answered = answer.included?.find(isIt)?.attributes
  if (!answered) return { ...cart, data: answer.data }
  const { amount, price, salesUnit } = answered
  return {
    ...cart,
    data: answer.data,
    included: cart.included?.map(row =>
      isIt(row) ? withAttributes(row, { amount, price, salesUnit }) : row,
    ),
  }
}

const withAttributes = (row: Row, change: Partial<CartItem>): Row => ({
  ...row,
  attributes: { ...row.attributes, ...change },
})

/** Whether the cart on screen is the service's, row by row. */
export function compareCarts(cart: CartDocument | undefined, answer: CartDocument): boolean {
  const rows = cart?.included ?? []
  const answered = answer.included ?? []
  return (
    cart?.data.id === answer.data.id &&
    rows.length === answered.length &&
    answered.every(({ attributes: { directSku, amount, salesUnit } }) => {
      const row = rows.find(isRowOf(directSku))?.attributes
      return Boolean(row?.product) && row?.amount === amount && row.salesUnit === salesUnit
    })
  )
}

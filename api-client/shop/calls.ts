import type { ApiBody, ApiDocument, PageMeta, Resource } from '../core/types'
import type { CreditBalanceOperation, OrderDeliveryType, PaymentMethod, ProductFlag } from './constants'
import type {
  Aggregations,
  Cart,
  CartItem,
  Money,
  Order,
  OrderItem,
  Product,
  ShoppingList,
  ShoppingListItem,
} from './records'

/** The cart with its items. */
export type CartDocument = ApiDocument<Resource<Cart>, Resource<CartItem>>
/** What the app sends to place an order. */
export type CartInput = {
  cartUuid: string
  items: { directSku: string; amount: number }[]
  comment: string
  /** As yyyy-MM-dd. */
  deliveryDate?: string
  deliveryType?: OrderDeliveryType
  confirmationKey?: string
  checkoutId?: string
}

export type ProductFilter = {
  customerBusinessUnitUuid: string
  merchantUuid: string
  active?: boolean
  /** `category` holds category codes, joined by commas. */
  andCondition?: { multiField?: string; category?: string }
  directSku?: string[]
  merchantSkus?: string[]
  salesUnit?: string[]
  typePackagingUnit?: string[]
  available?: boolean
  flags?: ProductFlag[]
  certifications?: string[]
  promoPrice?: boolean
}
/** A page of search hits; each holds its product as `data`. */
export type ProductsDocument = ApiDocument<
  Resource<{ data: Product }>[],
  never,
  PageMeta & { aggregations?: Aggregations }
>

export type ShoppingListFilter = { multiField?: string; quickFilterCategory?: string[] }
export type ShoppingListsDocument = ApiDocument<Resource<ShoppingList>[]>
export type ShoppingListItemsDocument = ApiDocument<
  Resource<ShoppingListItem>[],
  never,
  PageMeta & { aggregations?: Aggregations }
>
type ItemBody<Attributes> = ApiBody<'shopping-list-item', Attributes>

/** Bodies, filters and answers of the calls that the app makes. */
export type ShopCalls = {
  businessGetCartByBusinessUnitsWithProducts: { answer: CartDocument }
  businessManageCartItem: {
    body: ApiBody<'cart-item', { amount: number; salesUnit?: string }>
    answer: CartDocument
  }
  businessSetUseCreditForCart: { body: ApiBody<'cart-patch-use-credit', { useCredit: boolean }> }
  businessUpsertCartFromOrder: { answer: CartDocument }
  businessRequestPaymentCheckoutId: {
    body: ApiBody<'checkout', { paymentMethod: PaymentMethod; totalGross: Money }>
    answer: ApiDocument<Resource<{ checkoutId: string }>>
  }
  businessGetCreditBalance: { answer: ApiDocument<Resource<{ availableCredit: Money }>> }
  businessGetCreditBalanceHistory: {
    answer: ApiDocument<
      Resource<{ createdAt: string; amount: Money; operationType: CreditBalanceOperation }>[]
    >
  }

  businessConvertCartToOrderV2: {
    body: ApiBody<'cart', CartInput>
    answer: ApiDocument<Resource<unknown>>
  }
  businessGetCustomerBusinessUnitOrders: { answer: ApiDocument<Resource<Order>[], never, PageMeta> }
  businessGetOrderById: { answer: ApiDocument<Resource<Order>, Resource<OrderItem>> }

  businessSearchProducts: { filter: ProductFilter; answer: ProductsDocument }
  getProduct: { answer: ApiDocument<Resource<Product>> }

  businessGetCustomerShoppingList: { answer: ShoppingListsDocument }
  businessCreateShoppingList: {
    body: ApiBody<
      'shopping-lists',
      {
        customerBusinessUnitUuid: string
        customerUuid: string
        merchantBusinessUnitUuid: string
        merchantUuid: string
        name: string
      }
    >
  }
  businessUpdateShoppingList: { body: ApiBody<'shopping-list', { name: string }> }
  businessGetShoppingListItems: { filter: ShoppingListFilter; answer: ShoppingListItemsDocument }
  businessAddShoppingListItem: {
    body: ItemBody<{ directSku: string; shoppingListItemId: string; plannedQuantity: number }>
  }
  businessBulkUpdateShoppingListItems: {
    body: ItemBody<readonly { shoppingListItemUuid: string; plannedQuantity?: number; sort?: number }[]>
  }
  /** The attributes are the ids of the items. */
  businessBulkDeleteShoppingListItems: { body: ItemBody<readonly string[]> }
}

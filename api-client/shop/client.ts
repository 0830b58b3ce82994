import { completeConfig, createClientClass } from '../core/client'
import {
  CartItemShopService,
  CartItemsShopService,
  CartShopService,
  CreditBalanceShopService,
  PaymentShopService,
} from './carts'
import { MerchantShopService, OrderShopService } from './orders'
import {
  CategoryShopService,
  ProductRestrictionShopService,
  ProductShopService,
  SystemShopService,
} from './products'
import { ShoppingListItemShopService, ShoppingListShopService } from './shoppingLists'

const DEFAULT_BASE_URL = 'https://shop-service.invalid'

/** A copy of the default configuration. Clients don't read it, so changing it has no effect. */
export const OpenAPI = completeConfig(DEFAULT_BASE_URL)

export const ShopServiceClient = createClientClass(DEFAULT_BASE_URL, {
  cart: CartShopService,
  cartItem: CartItemShopService,
  cartItems: CartItemsShopService,
  category: CategoryShopService,
  creditBalance: CreditBalanceShopService,
  merchant: MerchantShopService,
  order: OrderShopService,
  payment: PaymentShopService,
  product: ProductShopService,
  productRestriction: ProductRestrictionShopService,
  shoppingList: ShoppingListShopService,
  shoppingListItem: ShoppingListItemShopService,
  system: SystemShopService,
})

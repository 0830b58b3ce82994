import { clientClass, completeConfig } from '../core/client'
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

const ADDRESS = 'https://shop-service.invalid'

export const OpenAPI = completeConfig(ADDRESS)

export const ShopServiceClient = clientClass(ADDRESS, {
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

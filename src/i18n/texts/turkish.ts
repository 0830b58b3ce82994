import { account } from './tr/account'
import { auth } from './tr/auth'
import { cart } from './tr/cart'
import { catalogue } from './tr/catalogue'
import { chat } from './tr/chat'
import { home } from './tr/home'
import { merchants } from './tr/merchants'
import { shared } from './tr/shared'
import { shoppingLists } from './tr/shoppingLists'

export const turkish = {
  ...shared,
  ...auth,
  ...account,
  ...merchants,
  ...catalogue,
  ...shoppingLists,
  ...cart,
  ...home,
  ...chat,
}

import { account } from './en/account'
import { auth } from './en/auth'
import { cart } from './en/cart'
import { catalogue } from './en/catalogue'
import { chat } from './en/chat'
import { home } from './en/home'
import { merchants } from './en/merchants'
import { shared } from './en/shared'
import { shoppingLists } from './en/shoppingLists'
import type { german } from './german'

export const english: typeof german = {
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

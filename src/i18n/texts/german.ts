import { account } from './de/account'
import { auth } from './de/auth'
import { cart } from './de/cart'
import { catalogue } from './de/catalogue'
import { chat } from './de/chat'
import { home } from './de/home'
import { merchants } from './de/merchants'
import { shared } from './de/shared'
import { shoppingLists } from './de/shoppingLists'

/** The German texts say which keys there are; the other languages are checked against them. */
export const german = {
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

type PathsOf<Group> = {
  [Key in keyof Group & string]: Group[Key] extends string
    ? Key
    : Group[Key] extends readonly unknown[]
      ? `${Key}.${number}`
      : `${Key}.${PathsOf<Group[Key]>}`
}[keyof Group & string]

/** Every key with a text, written with dots. `iconfirm2` exists in Turkish only. */
export type TextKey = PathsOf<typeof german> | 'consentBasedCampaign.iconfirm2'

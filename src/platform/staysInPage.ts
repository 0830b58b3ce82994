import { Linking } from 'react-native'

/** Asked before a page goes to an address: the web stays in the page, a link to an app such as a bank's opens that app. */
export function staysInPage({ url }: { url: string }): boolean {
  if (/^(https?|about|blob|data):/i.test(url)) return true
  // where the app isn't installed, the page goes on without it
  if (!/^(file|content|javascript):/i.test(url)) Linking.openURL(url).catch(() => undefined)
  return false
}

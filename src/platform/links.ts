import { Linking } from 'react-native'
import { setting } from './settings'

const hosts = setting('LINK_HOSTS')?.toLowerCase().split(',') ?? []

/** Any other app can hand us an address of its own making; only those of our mails count. */
const isOurs = (link: string) => hosts.some(host => link.toLowerCase().startsWith(`https://${host}/`))

/** The link that opened the app, if one did. Android gives the newest one, so ask at the start. */
export async function readFirstLink(): Promise<string | undefined> {
  const link = await Linking.getInitialURL()
  return link && isOurs(link) ? link : undefined
}

/** Reports each link that is opened while the app runs. */
export function watchLinks(listener: (link: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => isOurs(url) && listener(url))
  return () => subscription.remove()
}

import { routes as chat } from './chat.ts'
import { routes as content } from './content.ts'
import { routes as customer } from './customer.ts'
import { routes as device } from './device.ts'
import { routes as graphql } from './graphql.ts'
import { routes as identity } from './identity.ts'
import { routes as mails } from './mails.ts'
import { routes as pay } from './pay.ts'
import { routes as pictures } from './pictures.ts'
import { routes as product } from './product.ts'
import { routes as profile } from './profile.ts'
import { routes as promotion } from './promotion.ts'
import { Refusal } from './service.ts'
import { routes as shop } from './shop.ts'
import { routes as team } from './team.ts'
import { routes as upload } from './upload.ts'

const routes = [
  identity,
  customer,
  profile,
  team,
  shop,
  product,
  promotion,
  graphql,
  content,
  chat,
  device,
  mails,
  upload,
  pay,
  pictures,
]
  .flat()
  .map(route => ({ ...route, segments: route.path.split('/') }))

/** Fixed segments go before named ones: "/customers/merchant-connections" is no business. */
export function findRoute(method: string, path: string) {
  const sent = path.split('/')
  const fitting = routes.filter(
    ({ method: own, segments }) =>
      own === method &&
      segments.length === sent.length &&
      segments.every((segment, at) => segment.startsWith(':') || segment === sent[at]),
  )
  const [route] = fitting.sort((one, other) => named(one.segments).length - named(other.segments).length)
  if (!route) throw new Refusal(404, `no such call: ${method} ${path}`)
  const params = named(route.segments).map(({ name, at }) => [name, decodeURIComponent(sent[at] ?? '')])
  return { route, params: Object.fromEntries(params) as Record<string, string> }
}

const named = (segments: string[]) =>
  segments.flatMap((segment, at) => (segment.startsWith(':') ? { name: segment.slice(1), at } : []))

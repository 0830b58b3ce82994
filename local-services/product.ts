import type { Route } from './service.ts'
import { categories } from './world/groups.ts'

export const routes: Route[] = [
  { method: 'GET', path: '/product/categories', handle: () => ({ body: { data: categories } }) },
]

import type { Route } from './service.ts'
import { cartRoutes } from './shop/carts.ts'
import { listRoutes } from './shop/lists.ts'
import { orderRoutes } from './shop/orders.ts'
import { searchRoutes } from './shop/search.ts'

export const routes: Route[] = [...cartRoutes, ...orderRoutes, ...listRoutes, ...searchRoutes]

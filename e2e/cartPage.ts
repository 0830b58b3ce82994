import type { Page } from '@playwright/test'
import type { World } from './world'

export const orderButton = (page: Page) => page.getByTestId('place-order-button')

export const dateTile = (page: Page) => page.getByTestId('delivery-date-picker').filter({ visible: true })

export const ORDERS = { method: 'POST', path: '/shop/v2/orders' }

export const sentOrders = async (world: World) =>
  (await world.requests(ORDERS)).map(({ body }) => (body as { data: { attributes: object } }).data.attributes)

export type CartRow = [directSku: string, amount: number, salesUnit?: string]

export const fillCart = (world: World, unit: string, ...rows: CartRow[]) =>
  world.patch({
    carts: {
      [unit]: {
        rows: rows.map(([directSku, amount, salesUnit = 'KA']) => ({ directSku, amount, salesUnit })),
      },
    },
  })

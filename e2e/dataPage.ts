import type { Page } from '@playwright/test'
import { expect, type Script, type World } from './world'

// The page that shows two carts and a list and calls the hooks of the data layer.

export const AMOUNT = '/shop/carts/**/items/directSku/*'
export const LIST_ITEMS = '/shop/shopping-lists/*/items'

export async function openDataPage(page: Page) {
  await page.goto('/?dev=data')
  await expect(page.getByTestId('amount-wasser-01')).toBeVisible({ timeout: 30_000 })
  return page
}

/** Nothing is being sent or read. */
export const expectSettled = (page: Page, timeout?: number) =>
  expect(page.getByTestId('state')).toHaveText('settled', { timeout })

/** Ends when carts and list have been read, and are on the device for a start without a line. */
export async function signInOnDataPage(page: Page) {
  await page.goto('/?dev=data')
  await page.getByTestId('sign-in').click()
  await expectSettled(page)
  await expect.poll(() => storedNames(page, /queries\/.*("cart","bu-bistro-|list-wein)/)).toHaveLength(3)
}

export async function goOffline(page: Page, world: World) {
  await world.device({ online: false })
  await expect(page.getByTestId('connection')).toHaveText('NO_INTERNET_CONNECTION')
}

/** Starts the app for somebody whose session has run out meanwhile. The app signs her out, and she signs in again. */
export async function openAndSignInAgain(page: Page, world: World) {
  const setState = (state: string) => world.patch({ users: { 'usr-anna': { state } } })
  const refusal: Script = { path: '/customer/customers/merchant-connections', status: 401 }
  const after = (await world.requests()).at(-1)?.id ?? 0
  await setState('reset')
  await world.script(refusal)
  await world.device({ online: true })
  await page.goto('/?dev=data')
  await expect
    .poll(() => world.requests({ operation: 'GetTokensFromRefreshToken', after }), { timeout: 30_000 })
    .toContainEqual(expect.objectContaining({ status: 400 }))
  await expect(page.getByTestId('sign-in')).toBeVisible()
  await setState('ok')
  await page.getByTestId('sign-in').click()
  await expect(page.getByTestId('amount-wasser-01')).toBeVisible()
  return page
}

/** What lies in the browser's store of the data layer's copies. */
export async function storedNames(page: Page, pattern = /^data\//) {
  const names = await page.evaluate(
    () =>
      new Promise<string[]>((resolve, reject) => {
        const opening = indexedDB.open('brenvo')
        opening.onerror = reject
        opening.onsuccess = () => {
          const reading = opening.result.transaction('text').objectStore('text').getAllKeys()
          reading.onsuccess = () => resolve(reading.result.map(String))
        }
      }),
  )
  return names.filter(name => pattern.test(name))
}

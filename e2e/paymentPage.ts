import { expect, type Page, type Route } from '@playwright/test'

export const paymentPage = (page: Page) => page.frameLocator('iframe')

/** By keyboard: a click aims at a place, and nobody inside a frame can tell whether the frame still moves. */
export const pressOnPaymentPage = (page: Page, button: 'pay-now' | 'pay-refuse') =>
  paymentPage(page).getByTestId(button).press('Enter')

/** Pays. The app hears of it only when the function that this gives is called, be the line down by then. */
export async function payUnheard(page: Page) {
  let held: Route | undefined
  await page.route('**/pay/return?*', route => (held = route), { times: 1 })
  await pressOnPaymentPage(page, 'pay-now')
  await expect.poll(() => Boolean(held)).toBe(true)
  const response = await held?.fetch()
  return () => held?.fulfill({ response })
}

/** Leaves the screen in front, and waits until it is gone: as long as it fades, its way back is still there. */
export async function back(page: Page) {
  const buttons = page.getByTestId('header-back-button')
  const count = await buttons.count()
  await buttons.last().click()
  await expect(buttons).toHaveCount(count - 1)
}

import type { Page } from '@playwright/test'
import { watchMessages } from './watchers'
import { expectSignedIn, kept, signIn, type World } from './world'

export const WENT_WRONG = 'Oops, something went wrong.'
export const customerList = { method: 'GET', path: '/customer/customers/merchant-connections' }

/** Signs in and opens the list of businesses. Gives the passing messages. */
export async function openManagement(page: Page, world: World) {
  await world.speakEnglish()
  const messages = await watchMessages(page)
  await signIn(page)
  await expectSignedIn(page)
  await page.getByTestId('account-tab').click()
  await page.getByRole('button', { name: 'Manage businesses' }).click()
  return messages
}

/** From a form that the list has opened. */
export const goBack = (page: Page) => page.getByRole('button', { name: /Manage selection/ }).click()

export const activeUnit = (page: Page) => kept(page, 'ACTIVE_BUSINESS_UNIT_ID')

/** Fills the fields of the form in front, by their identifiers. */
export async function fillIn(page: Page, texts: Record<string, string>) {
  for (const [id, text] of Object.entries(texts)) await page.getByTestId(id).fill(text)
}

import type { Page } from '@playwright/test'
import { expect, openSignIn, signIn, test } from './world'

test('who signs in stays signed in over a reload, until he signs out', async ({ page }) => {
  await signIn(page, 'anna@example.com', 'falsch')
  await expect(page.getByText('E-Mail oder Passwort ist nicht korrekt')).toBeVisible()
  await expect(page.getByTestId('login-button')).toBeDisabled()

  await page.getByTestId('password-input').fill('Sonne123!')
  await page.getByTestId('password-input').press('Enter')
  await expect(page.getByText('Getränke Funkelwald')).toBeVisible()
  await page.reload()
  await expect(page.getByText('Getränke Funkelwald')).toBeVisible()
  await expect(page.getByTestId('logoutTile')).toBeHidden()

  await page.getByTestId('account-tab').click()
  await page.getByTestId('logoutTile').click()
  await expect(page.getByTestId('onboardingLoginButton')).toBeVisible()
  await page.reload()
  await openSignIn(page)
  await expect(page.getByTestId('email-input')).toHaveValue('anna@example.com')
})

test('a version that must go shows the way to the store, whatever else is the matter', async ({
  page,
  world,
}) => {
  await world.patch({
    remoteConfig: { lumaroMustUpdateApp: '["1.0.0"]', lumaroMaintenanceScreen: '["all"]' },
  })
  await page.goto('/')
  await expect(page.getByTestId('go-to-store-button')).toBeVisible()
  await expect(page.getByTestId('onboarding-screen')).toBeHidden()
})

test('the shop that was picked last is open again after a restart', async ({ page }) => {
  await signIn(page)
  await page.getByRole('button', { name: 'Wechseln' }).click()
  await page.getByTestId('unit-bu-mirel-hafen').click()
  await expect(page.getByTestId('active-shop')).toHaveText('Mirel Vostari')
  await page.reload()
  await expect(page.getByTestId('active-shop')).toHaveText('Mirel Vostari')
})

test('without a merchant to order from, only Home and the account open', async ({ page, world }) => {
  const connections = await world.read<Record<string, object>>('connections')
  const deactivated = { customerConnectionStatus: 'DEACTIVATED' }
  await world.patch({
    connections: Object.fromEntries(Object.keys(connections).map(id => [id, deactivated])),
  })
  await signIn(page)
  await expect(page.getByTestId('cart-tab')).toBeDisabled()
  await expect(page.getByTestId('assortment-tab')).toBeDisabled()
  await expect(page.getByTestId('account-tab')).toBeEnabled()
})

test('an answer that can not be drawn costs no more than a tap, even when it was stored', async ({
  page,
  world,
}) => {
  const merchant = { name: { not: 'a text' } }
  const connection = {
    merchant,
    customerConnectionStatus: 'ACTIVE',
    customerBusinessUnits: [{ active: true }],
  }
  const business = { id: 'biz-bistro', attributes: { merchantConnections: [connection] } }
  await world.script({
    path: '/customer/customers/merchant-connections',
    status: 200,
    body: { data: [business] },
    times: 0,
  })
  await signIn(page)
  await expect(page.getByTestId('error-screen')).toBeVisible()
  await world.clearScripts()
  await page.reload()
  await page.getByTestId('error-reset-button').click()
  await expect(page.getByText('Getränke Funkelwald')).toBeVisible()
  await page.reload()
  await expect(page.getByText('Getränke Funkelwald')).toBeVisible()
})

test.describe('the loss of the connection', () => {
  /** Long enough for the app to take the line for stable. */
  const settle = (page: Page) => page.waitForTimeout(700)
  const warningOn = (page: Page) => page.getByTestId('offline-snackbar')

  test('is said once, and again the next time', async ({ page, world }) => {
    await signIn(page)
    await expect(page.getByTestId('home-tab')).toBeVisible()
    const warning = warningOn(page)
    await world.device({ online: false })
    await expect(warning).toHaveText(
      'Du bist offline - Du kannst brenvo weiterhin nutzen, jedoch nicht alle Funktionen.',
    )
    await world.device({ online: true })
    await settle(page)
    await world.device({ online: false })
    await expect(warning).toHaveCount(1)
    await expect(warning).toBeHidden() // by itself
    await world.device({ online: true })
    await settle(page)
    await world.device({ online: false })
    await expect(warning).toBeVisible()
    await warning.click()
    await expect(warning).toBeHidden()
  })

  test('is said again by an app that was closed while it said so', async ({ page, world }) => {
    await signIn(page)
    await expect(page.getByTestId('home-tab')).toBeVisible()
    await world.device({ online: false })
    await expect(warningOn(page)).toBeVisible()
    await page.reload()
    await expect(warningOn(page)).toBeVisible()
  })
})

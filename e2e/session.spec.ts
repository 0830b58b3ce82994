import { expect, signIn, test } from './world'

test.describe('when the token has run out', () => {
  test.beforeEach(async ({ page, world }) => {
    await world.patch({ settings: { tokenSeconds: 2 } })
    await signIn(page)
    await expect(page.getByTestId('active-shop')).toBeVisible()
    await world.patch({ settings: { tokenSeconds: 3600 } })
    await page.waitForTimeout(2000)
  })

  test('it is renewed without a word, also after a reload and a failed try', async ({ page, world }) => {
    await world.script({ path: '/identity', operation: 'GetTokensFromRefreshToken', status: 503, times: 3 })
    await page.reload()
    await expect(page.getByTestId('active-shop')).toBeVisible()
    await expect
      .poll(async () => {
        const renewals = await world.requests({ operation: 'GetTokensFromRefreshToken' })
        return renewals.at(-1)?.status
      })
      .toBe(200)
    await expect(page.getByTestId('home-tab')).toBeVisible()
  })

  test('a refusal leads to the sign-in', async ({ page, world }) => {
    await world.patch({ users: { 'usr-anna': { state: 'reset' } } })
    await page.reload()
    await expect(page.getByTestId('onboardingLoginButton')).toBeVisible()
    await page.reload()
    await expect(page.getByTestId('onboardingLoginButton')).toBeVisible()
  })
})

test('signing out ends the session at the service too', async ({ page, world }) => {
  await signIn(page)
  await expect(page.getByTestId('active-shop')).toBeVisible()
  await page.reload()
  await page.getByTestId('account-tab').click()
  await page.getByTestId('logoutTile').click()
  await expect(page.getByTestId('onboardingLoginButton')).toBeVisible()
  await expect.poll(() => world.requests({ operation: 'RevokeToken' })).toHaveLength(1)
})

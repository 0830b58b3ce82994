import { expect, expectRenewedOnce, expectSignedIn, expireTokens, openSignIn, signIn, test } from './world'

test.describe('when the token has run out', () => {
  test.beforeEach(async ({ page, world }) => {
    await signIn(page)
    await expectSignedIn(page)
    await expireTokens(page)
    await page.goto('about:blank')
    await world.forgetRequests()
  })

  test('it is renewed once, and what was refused is asked again without a word', async ({ page, world }) => {
    const askedForShops = () => world.requests({ path: '/customer/customers/merchant-connections' })
    await page.goto('/')
    await expect.poll(async () => (await askedForShops()).at(-1)?.status).toBe(200)
    const tries = await askedForShops()
    expect(Number(tries[1]?.time) - Number(tries[0]?.time)).toBeGreaterThan(950)
    await expectRenewedOnce(world, tries)
    await expectSignedIn(page)
    await expect(page.getByRole('alert')).toBeHidden()
  })

  test('a service that can not renew it at the moment ends no session', async ({ page, world }) => {
    await world.script({ path: '/identity', operation: 'GetTokensFromRefreshToken', status: 503, times: 3 })
    await page.goto('/')
    await expect
      .poll(async () => {
        const renewals = await world.requests({ operation: 'GetTokensFromRefreshToken' })
        return renewals.at(-1)?.status
      })
      .toBe(200)
    await expectSignedIn(page)
  })

  test('a refusal leads to the sign-in', async ({ page, world }) => {
    await world.patch({ users: { 'usr-anna': { state: 'reset' } } })
    await page.goto('/')
    // not the one that stands under the splash until the keychain has been read
    await openSignIn(page)
    await world.forgetRequests()
    await page.reload()
    await openSignIn(page)
    expect(await world.requests({ operation: 'GetTokensFromRefreshToken' })).toEqual([])
  })
})

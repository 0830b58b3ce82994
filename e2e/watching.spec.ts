import {
  expect,
  kept,
  leaveAndReturn,
  linkTo,
  runClockUntil,
  signIn,
  signInByForm,
  stopClock,
  test,
} from './world'

test('an update takes the place of the app, and one that fails gives it back', async ({ page, world }) => {
  await world.patch({ update: { status: 'downloading', receivedBytes: 40, totalBytes: 100 } })
  await page.goto('/')
  await expect(page.getByRole('progressbar')).toHaveAttribute('aria-valuenow', '40')
  await expect(page.getByTestId('onboarding-screen')).toBeHidden()

  await world.patch({ update: { status: 'failed' } })
  await expect(page.getByTestId('onboarding-screen')).toBeVisible()
})

test('an installed update starts the app anew, once', async ({ page, world }) => {
  await world.patch({ update: { status: 'installed', description: '{"version":"1.0.1"}' } })
  await page.clock.install()
  await stopClock(page)
  let starts = 0
  page.on('load', () => starts++)
  await page.goto('/')
  await runClockUntil(page, () => starts === 2)

  // each check asks twice: what is running, and what is new
  const answers = async () => (await world.requests({ path: '/updates' })).filter(({ status }) => status)
  await runClockUntil(page, async () => (await answers()).length === 4)
  await page.clock.runFor(10_000)
  await expect(page.getByTestId('onboarding-screen')).toBeVisible()
  expect(starts).toBe(2)
})

test('a version that must go leads to the store, one in maintenance waits; both end without a restart', async ({
  page,
  world,
}) => {
  const configure = (mustGo: string[], inMaintenance: string[]) =>
    world.patch({
      remoteConfig: {
        lumaroMustUpdateApp: JSON.stringify(mustGo),
        lumaroMaintenanceScreen: JSON.stringify(inMaintenance),
      },
    })
  const questions = async () => (await world.requests({ path: '/remote-config' })).length
  const returnAfter = async (seconds: number) => {
    await page.clock.fastForward(seconds * 1000)
    await leaveAndReturn(page)
  }
  await page.clock.install()
  await signIn(page)
  await expect(page.getByTestId('home-tab')).toBeVisible()

  await expect.poll(() => kept(page, 'REMOTE_CONFIG')).toBeDefined()
  const before = await questions()
  await returnAfter(500)
  await configure(['1.0.0'], ['1.0.0'])
  await returnAfter(101)
  await expect(page.getByRole('button')).toHaveText(['Zum App Store'])
  expect(await questions()).toBe(before + 1)
  await page.reload()
  await expect(page.getByRole('button')).toHaveText(['Zum App Store'])

  await configure([], ['all'])
  await returnAfter(601)
  await expect(page.getByTestId('maintenance-screen').getByRole('heading')).toContainText('Wartung')
  // a link waits, too
  const link = linkTo('order-details', { orderId: 'ord-812' })
  // leaving breaks off the page's call to the device, and a link on its way with it
  const arrival = page.waitForResponse(
    async answer => answer.url().includes('/device') && (await answer.text().catch(() => '')).includes(link),
  )
  await world.openLink(link)
  await arrival
  await configure([], [])
  await returnAfter(601)
  await expect(page.getByTestId('home-tab')).toBeVisible()
  await expect(page.getByTestId('order-facts')).toContainText('812')
})

test('what people do is reported, and nothing of their secrets', async ({ page, world }) => {
  await signInByForm(page)
  await expect(page.getByRole('tab', { name: 'Warenkorb' })).toBeVisible()
  const names = async (path: string) =>
    (await world.requests({ path })).map(({ body }) => (body as { name: string }).name)

  await expect
    .poll(async () => (await names('/analytics/events')).sort())
    .toEqual(['app_open', 'login_authenticate_success', 'swipe_right_onboarding'])
  await expect.poll(() => names('/analytics/product')).toContain('View Sign-In Screen')
  await expect
    .poll(() => names('/monitoring'))
    .toEqual(expect.arrayContaining(['OnboardingScreen', 'HomeScreen']))
  const reports = await Promise.all(['/monitoring', '/analytics/**'].map(path => world.requests({ path })))
  expect(JSON.stringify(reports.flat().map(({ body }) => body))).not.toMatch(/Sonne123|eyJ/)
})

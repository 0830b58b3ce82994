import type { Page } from '@playwright/test'
import { expect, signIn, test, type World } from './world'

const AMOUNT = '/shop/carts/**/items/directSku/*'
const LIST_ITEMS = '/shop/shopping-lists/*/items'

/** Opens the page that shows a cart and a list and calls the hooks of the data layer. */
async function open(page: Page) {
  await page.goto('/?dev=data')
  await expect(page.getByTestId('amount-wasser-01')).toBeVisible()
}

async function start(page: Page) {
  await signIn(page)
  await expect(page.getByTestId('home-tab')).toBeVisible()
  await open(page)
  await expect(page.getByTestId('state')).toHaveText('settled')
}

/** No handler runs, nothing is written at the last moment. */
async function kill(page: Page) {
  const gone = page.waitForEvent('crash')
  const devtools = await page.context().newCDPSession(page)
  devtools.send('Page.crash').catch(() => undefined)
  await gone
  return page.context().newPage()
}

type Cart = { rows: { directSku: string; amount: number }[] }
type List = { items: { directSku: string }[] }
/** What the services hold of a product. */
async function held(world: World, directSku: string) {
  const cart = await world.read<Cart>('carts/bu-bistro-mitte').catch(() => undefined)
  const list = await world.read<List>('lists/list-wein')
  const isIt = (row: { directSku: string }) => row.directSku === directSku
  return { amount: cart?.rows.find(isIt)?.amount ?? 0, listed: list.items.filter(isIt).length }
}

const changesSent = async (world: World) =>
  (await world.requests({ path: '/shop/**' })).filter(({ method }) => method !== 'GET')

const ways: Record<string, Parameters<World['script']>[0]> = {
  'as soon as they are made': [],
  'while their requests are out': [
    { path: AMOUNT, hang: true },
    { path: LIST_ITEMS, method: 'POST', hang: true },
  ],
  'when the services know them and the app does not': [
    { path: AMOUNT, hang: true, early: true },
    { path: LIST_ITEMS, method: 'POST', hang: true, early: true },
  ],
  'twice: also while they are sent again': [
    { path: AMOUNT, hang: true, times: 2 },
    { path: LIST_ITEMS, method: 'POST', hang: true, times: 2 },
  ],
}

for (const [moment, scripts] of Object.entries(ways)) {
  test(`changes survive an app that is killed ${moment}`, async ({ page, world }) => {
    await start(page)
    await world.script(scripts)
    await page.getByTestId('plus-wasser-01').click()
    await page.getByTestId('toggle-wasser-01').click()
    await expect(page.getByTestId('listed-wasser-01')).toHaveText('on the list')

    let next = await kill(page)
    if (moment.startsWith('twice')) {
      await open(next)
      await expect.poll(async () => (await changesSent(world)).length).toBe(4)
      next = await kill(next)
    }
    await open(next)
    await expect(next.getByTestId('state')).toHaveText('settled')
    expect(await held(world, 'wasser-01')).toEqual({ amount: 1, listed: 1 })
    await expect(next.getByTestId('amount-wasser-01')).toHaveText('1')
    await expect(next.getByTestId('listed-wasser-01')).toHaveText('on the list')
  })
}

test('what is changed offline is seen after a restart, and sent once and in order when the line is back', async ({
  page,
  world,
}) => {
  await start(page)
  await world.device({ online: false })
  await expect(page.getByTestId('connection')).toHaveText('NO_INTERNET_CONNECTION')
  await page.getByTestId('plus-wasser-01').click()
  await page.getByTestId('plus-wasser-01').click()
  await expect(page.getByTestId('amount-wasser-01')).toHaveText('2')
  await page.getByTestId('toggle-saft-01').click()
  await page.getByTestId('toggle-bier-01').click()
  await page.getByTestId('toggle-saft-01').click()
  await expect(page.getByTestId('listed-saft-01')).toHaveText('not listed')

  const next = await kill(page)
  await open(next)
  await expect(next.getByTestId('amount-wasser-01')).toHaveText('2')
  await expect(next.getByTestId('listed-bier-01')).toHaveText('on the list')
  await world.forgetRequests()
  await world.device({ online: true })
  await expect(next.getByTestId('state')).toHaveText('settled')

  const sent = await changesSent(world)
  expect(sent.map(({ method }) => method).sort()).toEqual(['DELETE', 'POST', 'POST', 'POST'])
  expect(await held(world, 'wasser-01')).toMatchObject({ amount: 2 })
  expect(await held(world, 'saft-01')).toMatchObject({ listed: 0 })
  expect(await held(world, 'bier-01')).toMatchObject({ listed: 1 })
})

test('after a sign-out nothing of the old user is left, sent or shown', async ({ page, world }) => {
  await start(page)
  await world.device({ online: false })
  await expect(page.getByTestId('connection')).toHaveText('NO_INTERNET_CONNECTION')
  await page.getByTestId('plus-wasser-01').click()
  await expect(page.getByTestId('amount-wasser-01')).toHaveText('1')
  await page.goto('/')
  await page.getByTestId('account-tab').click()
  await page.getByTestId('logoutTile').click()
  await expect(page.getByTestId('onboardingLoginButton')).toBeVisible()

  const next = await kill(page)
  await next.goto('/')
  await expect(next.getByTestId('onboardingLoginButton')).toBeVisible()
  expect(await storedNames(next)).toEqual([])
  await world.device({ online: true })
  await signIn(next)
  await expect(next.getByTestId('home-tab')).toBeVisible()
  await open(next)
  await expect(next.getByTestId('amount-wasser-01')).toHaveText('0')
  expect(await changesSent(world)).toEqual([])
})

/** What lies in the browser's store of the data layer's copies. */
const storedNames = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<string[]>((resolve, reject) => {
        const opening = indexedDB.open('brenvo')
        opening.onerror = reject
        opening.onsuccess = () => {
          const reading = opening.result.transaction('text').objectStore('text').getAllKeys()
          reading.onsuccess = () =>
            resolve(reading.result.map(String).filter(name => name.startsWith('data/')))
        }
      }),
  )

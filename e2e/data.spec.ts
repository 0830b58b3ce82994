import type { Page } from '@playwright/test'
import { expect, expireTokens, kill, type Script, test, type World } from './world'

/** Opens the page that shows a cart and a list and calls the hooks of the data layer. */
async function open(page: Page) {
  await page.goto('/?dev=data')
  await expect(page.getByTestId('amount-wasser-01')).toBeVisible()
}

async function start(page: Page) {
  await page.goto('/?dev=data')
  await page.getByTestId('sign-in').click()
  await expect(page.getByTestId('amount-wasser-01')).toBeVisible()
  await expect(page.getByTestId('state')).toHaveText('settled')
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

/** How many changes the services have heard of at each kill, and what they do with them until then. */
type Way = { moment: string; requestsBeforeKill: number[]; scripts?: Script }
const ways: Way[] = [
  { moment: 'as soon as they are made', requestsBeforeKill: [0] },
  { moment: 'while their requests are out', requestsBeforeKill: [2], scripts: { path: '', hang: true } },
  {
    moment: 'when the services know them and the app does not',
    requestsBeforeKill: [2],
    scripts: { path: '', hang: true, early: true },
  },
  {
    moment: 'twice, the second time while they are sent again',
    requestsBeforeKill: [2, 4],
    scripts: { path: '', hang: true, times: 2 },
  },
]

for (const { moment, requestsBeforeKill, scripts } of ways) {
  test(`changes survive an app that is killed ${moment}`, async ({ page, world }) => {
    await start(page)
    if (scripts) {
      await world.script([
        { ...scripts, path: '/shop/carts/**/items/directSku/*' },
        { ...scripts, path: '/shop/shopping-lists/*/items', method: 'POST' },
      ])
    }
    await page.getByTestId('plus-wasser-01').click()
    await page.getByTestId('toggle-wasser-01').click()
    await expect(page.getByTestId('listed-wasser-01')).toHaveText('on the list')

    let next = page
    for (const count of requestsBeforeKill) {
      if (next !== page) await open(next)
      if (count) await expect.poll(async () => (await changesSent(world)).length).toBe(count)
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
  await page.getByTestId('sign-out').click()
  await expect(page.getByTestId('sign-in')).toBeVisible()

  const next = await kill(page)
  await next.goto('/?dev=data')
  await expect(next.getByTestId('sign-in')).toBeVisible()
  expect(await storedNames(next)).toEqual([])
  await world.device({ online: true })
  await next.getByTestId('sign-in').click()
  await expect(next.getByTestId('amount-wasser-01')).toHaveText('0')
  expect(await changesSent(world)).toEqual([])
})

test('an expired token costs one more request, and a refused operation is sent twice at most', async ({
  page,
  world,
}) => {
  await start(page)
  await world.forgetRequests()
  await expireTokens(page)
  await page.getByTestId('plus-wasser-01').click()
  await page.reload()
  await expect(page.getByTestId('state')).toHaveText('settled')
  const sent = (await changesSent(world)).filter(({ path }) => path.startsWith('/shop/carts/'))
  expect(sent.map(({ status }) => status)).toEqual([401, 200])
  expect(sent[1]?.headers.authorization).not.toBe(sent[0]?.headers.authorization)

  await world.script({ path: '/graphql', operation: 'DeliveryDatesQuery', status: 401, times: 0 })
  await page.getByTestId('delivery-dates').click()
  await expect(page.getByTestId('delivery-dates')).toContainText('401')
  expect(await world.requests({ operation: 'DeliveryDatesQuery' })).toHaveLength(2)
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

test('a full store keeps every change, and lets go of what can be read again', async ({
  page,
  world,
  baseURL,
}) => {
  const devtools = await page.context().newCDPSession(page)
  await page.goto('/')
  await devtools.send('Storage.overrideQuotaForOrigin', { origin: String(baseURL), quotaSize: 5e6 })
  await start(page)
  await page.evaluate(fillStore)
  await open(page)
  await world.device({ online: false })
  await expect(page.getByTestId('connection')).toHaveText('NO_INTERNET_CONNECTION')
  for (const sku of ['wasser-01', 'saft-01', 'bier-01']) await page.getByTestId(`toggle-${sku}`).click()
  await expect(page.getByTestId('listed-bier-01')).toHaveText('on the list')

  const next = await kill(page)
  await next.goto('/')
  const names = await storedNames(next)
  expect(names.filter(name => name.startsWith('data/changes/'))).toHaveLength(3)
  expect(names.filter(name => name.includes('large'))).toEqual([])
})

/** Stores answers of services, large and then smaller ones, until the browser takes no more. */
async function fillStore() {
  const database = await new Promise<IDBDatabase>(resolve => {
    const opening = indexedDB.open('brenvo')
    opening.onsuccess = () => resolve(opening.result)
  })
  for (let size = 1e6, count = 0; size > 100; count++) {
    const data = Array.from({ length: size / 10 }, () => Math.random().toString(36).slice(2, 12)).join('')
    const copy = JSON.stringify({ queryKey: ['large', count], data, dataUpdatedAt: Date.now() })
    const isTaken = await new Promise(resolve => {
      const writing = database.transaction('text', 'readwrite')
      writing.objectStore('text').put(copy, `data/1/queries/["large",${count}]`)
      writing.oncomplete = () => resolve(true)
      writing.onabort = () => resolve(false)
    })
    if (!isTaken) size /= 4
  }
}

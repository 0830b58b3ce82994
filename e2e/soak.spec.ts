import type { Page } from '@playwright/test'
import { createRandom, type Random } from './random'
import { expect, kill, type Logged, type Script, test } from './world'

// Some thousand random changes over a line that drops, delays and refuses, in an app that is killed now and then.
// `SEED=…` plays others; a failing run names its seed in the title.

// what is lost once in a while is lost
test.describe.configure({ retries: 0 })

const firstSeed = Number(process.env.SEED ?? 1)
const ROUNDS = 20
const CHANGES_PER_ROUND = 45

const products = ['wasser-01', 'saft-01', 'bier-01', 'spirit-01', 'heiss-01']
const units: Record<string, string> = { '': 'bu-bistro-mitte', '@hafen': 'bu-bistro-hafen' }
/** The amounts on the page, and where the services hold them. */
const rows = products.flatMap(directSku =>
  Object.entries(units).map(([suffix, unit]) => ({ name: directSku + suffix, directSku, unit })),
)

type Change = { name: string; amount?: number; pause: number }

/** Taps come in bursts, mostly on one product. Each amount comes once, so that its way can be followed. */
function createChanges(random: Random) {
  let count = 0
  let name = ''
  return () =>
    Array.from({ length: CHANGES_PER_ROUND }, (): Change => {
      if (!name || random.chance(0.3)) name = random.pick(rows).name
      const pause = random.chance(0.03) ? random.upTo(1000) : random.upTo(10)
      if (random.chance(0.1)) return { name: random.pick(products), pause: 60 }
      return { name, amount: (++count * 7) % 9999, pause }
    })
}

/** What the line does to a request: mostly nothing. */
function createScript(random: Random): Script {
  const path = random.chance(0.8) ? '/shop/carts/**/items/directSku/*' : '/shop/shopping-lists/**'
  const way: Partial<Script> = random.pick([
    {},
    {},
    { delay: random.upTo(1500) },
    { delay: random.upTo(1500), early: true },
    { drop: true },
    { drop: true, early: true },
    { status: random.pick([401, 409, 500, 502]) },
  ])
  return { path, ...way }
}

/** Makes the changes as fast as a finger never could. Tells which list items were added and which removed. */
async function play(changes: Change[]) {
  const find = (id: string) => document.querySelector<HTMLElement>(`[data-testid="${id}"]`) as HTMLElement
  const write = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set
  const toggled: string[] = []
  for (const { name, amount, pause } of changes) {
    if (amount === undefined) {
      toggled.push(`${find(`listed-${name}`).textContent === 'on the list' ? 'remove' : 'add'} ${name}`)
      find(`toggle-${name}`).click()
    } else {
      write?.call(find(`type-${name}`), String(amount))
      find(`type-${name}`).dispatchEvent(new Event('input', { bubbles: true }))
    }
    await new Promise(resolve => setTimeout(resolve, pause))
  }
  return toggled
}

async function open(page: Page) {
  await page.goto('/?dev=data')
  await expect(page.getByTestId('amount-wasser-01')).toBeVisible({ timeout: 30_000 })
  return page
}

// a trace of thousands of steps takes longer than the steps
test.use({ trace: 'off' })

for (const seed of [firstSeed, firstSeed + 1, firstSeed + 2]) {
  test(`whatever happens, the services hold what was shown last (SEED=${seed})`, async ({ page, world }) => {
    test.setTimeout(120_000)
    const random = createRandom(seed)
    const nextChanges = createChanges(random)
    await page.goto('/?dev=data')
    await page.getByTestId('sign-in').click()
    await expect(page.getByTestId('state')).toHaveText('settled')
    await world.script(Array.from({ length: 600 }, () => createScript(random)))

    const typed = new Map<string, number[]>(rows.map(({ name }) => [name, []]))
    const toggled: string[] = []
    const breaks: number[] = []
    let app = page
    for (let round = 1; round <= ROUNDS; round++) {
      const changes = nextChanges()
      toggled.push(...(await app.evaluate(play, changes)))
      for (const { name, amount } of changes) if (amount !== undefined) typed.get(name)?.push(amount)
      if (random.chance(0.25)) {
        breaks.push(Date.now())
        await world.device({ online: random.chance(0.5) })
      }
      // in the end, too: what was typed last is never typed again
      if (random.chance(0.25) || round === ROUNDS) {
        breaks.push(Date.now())
        app = await open(await kill(app))
      }
    }
    await world.clearScripts()
    await world.device({ online: true })
    await expect(app.getByTestId('state')).toHaveText('settled', { timeout: 40_000 })

    const held = await world.read<Held>('')
    for (const { name, directSku, unit } of rows) {
      const amount = held.carts[unit]?.rows?.find(row => row.directSku === directSku)?.amount ?? 0
      await expect.soft(app.getByTestId(`amount-${name}`), name).toHaveText(String(amount))
      const sent = await world.requests({ path: `/shop/carts/**/${unit}/**/items/directSku/${directSku}` })
      const places = sent.map(request => typed.get(name)?.indexOf(amountIn(request) ?? -1))
      expect.soft(places, `${name}: in order`).toEqual(places.toSorted((a, b) => Number(a) - Number(b)))
      expect.soft(sent.map(amountIn).at(-1), `${name}: none lost`).toBe(typed.get(name)?.at(-1))
      expect.soft(doubles(sent, breaks, amountIn), `${name}: none doubled`).toEqual([])
    }

    const items = (await world.requests({ path: '/shop/shopping-lists/list-wein/items**' })).filter(
      ({ method }) => method !== 'GET',
    )
    const skus = new Map(
      items.map(({ body }) => [attributesOf(body)?.shoppingListItemId, attributesOf(body)?.directSku]),
    )
    const made = items.map(({ method, path, body }) =>
      method === 'POST'
        ? `add ${attributesOf(body)?.directSku}`
        : `remove ${skus.get(path.split('/').at(-1))}`,
    )
    expect.soft(withoutRepeats(made), 'list items: in order, none lost').toEqual(withoutRepeats(toggled))
    expect
      .soft(doubles(items, breaks, ({ path, body }) => path + attributesOf(body)?.shoppingListItemId))
      .toEqual([])
    for (const directSku of products) {
      const count = held.lists['list-wein']?.items.filter(item => item.directSku === directSku).length
      const text = count === 1 ? 'on the list' : 'not listed'
      await expect.soft(app.getByTestId(`listed-${directSku}`)).toHaveText(text)
      expect.soft(count).toBeLessThan(2)
    }
  })
}

type Held = {
  carts: Record<string, { rows?: { directSku: string; amount: number }[] }>
  lists: Record<string, { items: { directSku: string }[] }>
}
type Attributes = { amount: number; directSku: string; shoppingListItemId: string }
const attributesOf = (body: unknown) => (body as { data: { attributes: Attributes } } | null)?.data.attributes
const amountIn = ({ body }: Logged) => attributesOf(body)?.amount

/** What is refused can be sent or made again at once. */
const withoutRepeats = (made: string[]) => made.filter((what, at) => what !== made[at - 1])

/** What was sent again although the app had heard that it was done. */
const doubles = (sent: Logged[], breaks: number[], idOf: (request: Logged) => unknown) =>
  sent.filter((request, at) =>
    sent
      .slice(0, at)
      .some(
        earlier =>
          idOf(earlier) === idOf(request) &&
          earlier.status === 200 &&
          !earlier.aborted &&
          !breaks.some(time => time >= earlier.time && time <= request.time),
      ),
  )

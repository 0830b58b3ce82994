import type { Page } from '@playwright/test'
import {
  AMOUNT,
  expectSettled,
  goOffline,
  LIST_ITEMS,
  openAndSignInAgain,
  openDataPage,
  signInOnDataPage,
} from './dataPage'
import { createRandom, type Random } from './random'
import {
  expect,
  kill,
  type Logged,
  MAINTENANCE_PAGE,
  MERE_ERRORS,
  type Script,
  test,
  type World,
} from './world'

// Some thousand random changes over a line that drops, delays and refuses, in an app that is killed now and then.
// Amounts are typed, and a list gets and loses items, is sorted and renamed.
// Gateways speak for the services, a colleague edits the carts, and once the session runs out.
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

const amountPath = (unit: string, directSku: string) =>
  `/shop/carts/**/${unit}/**/items/directSku/${directSku}`

type Change = { name: string; amount?: number; pause: number }

/** Typing here renames the list, and a tap there turns its order round. */
const LIST_NAME = 'list-name'
const LIST_ORDER = 'list-order'

/** Taps come in bursts, mostly on one product. Each amount comes once, so that its way can be followed. */
function createChanges(random: Random) {
  let count = 0
  let name = ''
  return () =>
    Array.from({ length: CHANGES_PER_ROUND }, (): Change => {
      if (!name || random.chance(0.3)) name = random.pick(rows).name
      const pause = random.chance(0.03) ? random.upTo(1000) : random.upTo(10)
      if (random.chance(0.1)) return { name: random.pick(products), pause: 60 }
      if (random.chance(0.02)) return { name: LIST_ORDER, pause: 60 }
      if (random.chance(0.02)) return { name: LIST_NAME, amount: ++count, pause }
      return { name, amount: (++count * 7) % 9999, pause }
    })
}

/** Nobody answers. Gateways say 203 here, so that the log tells them from the service. */
const silences: Partial<Script>[] = [
  { drop: true },
  { drop: true, early: true },
  { status: 502 },
  { status: 503 },
  { ...MAINTENANCE_PAGE, status: 203 },
  { ...MERE_ERRORS, status: 203 },
]

/** What the line does to a request. */
function createScript(random: Random): Script {
  const path = random.chance(0.7)
    ? AMOUNT
    : random.pick(['/shop/shopping-lists/**', '/shop/carts/**/products'])
  const way: Partial<Script> = random.pick([
    {},
    {},
    { delay: random.upTo(1500) },
    { delay: random.upTo(random.chance(0.2) ? 12_000 : 1500), early: true },
    random.pick(silences),
    random.pick(silences),
    { status: random.pick([401, 409, 500]) },
  ])
  return { path, ...way }
}

/** Makes the changes as fast as a finger never could. Tells which list items were added and which removed. */
async function play(changes: Change[]) {
  const find = (id: string) => document.querySelector<HTMLElement>(`[data-testid="${id}"]`) as HTMLElement
  const write = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set
  const toggled: string[] = []
  for (const { name, amount, pause } of changes) {
    if (name === 'list-order') find(name).click()
    else if (amount === undefined) {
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

/** A colleague sets an amount in a cart, behind the back of the app. */
async function editAsColleague(world: World, random: Random) {
  const { directSku, unit } = random.pick(rows)
  const others =
    (await world.read<Held>('')).carts[unit]?.rows?.filter(row => row.directSku !== directSku) ?? []
  const amount = 1 + random.upTo(9999)
  await world.patch({ carts: { [unit]: { rows: [...others, { directSku, amount, salesUnit: 'KA' }] } } })
}

/** The line has changed when the app knows it; on a busy machine that is a good while after the device. */
async function setLine(page: Page, world: World, online: boolean) {
  if (!online) return goOffline(page, world)
  await world.device({ online })
  await expect(page.getByTestId('connection')).toHaveText('HAS_INTERNET_CONNECTION')
}

async function expectShownAsHeld(page: Page, world: World) {
  await expectSettled(page, 60_000)
  const held = await world.read<Held>('')
  for (const row of rows)
    await expect
      .soft(page.getByTestId(`amount-${row.name}`), row.name)
      .toHaveText(String(amountHeld(held, row)))
  return held
}

// a trace of thousands of steps takes longer than the steps
test.use({ trace: 'off' })

for (const seed of [firstSeed, firstSeed + 1, firstSeed + 2]) {
  test(`whatever happens, the services hold what was shown last (SEED=${seed})`, async ({ page, world }) => {
    test.setTimeout(240_000)
    const random = createRandom(seed)
    const nextChanges = createChanges(random)
    await signInOnDataPage(page)
    await world.script(Array.from({ length: 600 }, () => createScript(random)))

    const typed = new Map<string, number[]>(rows.map(({ name }) => [name, []]))
    const toggled: string[] = []
    const breaks: Span[] = []
    /** While this happens, an answer may be sent and never heard. */
    const asBreak = async <Result>(happen: () => Promise<Result>) => {
      const from = Date.now()
      const result = await happen()
      breaks.push({ from, to: Date.now() })
      return result
    }
    let app = page
    const make = async (changes: Change[]) => {
      const toggles = await app.evaluate(play, changes)
      toggled.push(...toggles)
      for (const { name, amount } of changes) if (amount !== undefined) typed.get(name)?.push(amount)
      return toggles
    }
    const expiry = 1 + random.upTo(ROUNDS)
    for (let round = 1; round <= ROUNDS; round++) {
      await make(nextChanges())
      if (random.chance(0.25)) await editAsColleague(world, random)
      if (random.chance(0.25)) await asBreak(() => setLine(app, world, random.chance(0.5)))
      if (random.chance(0.25)) app = await openDataPage(await asBreak(() => kill(app)))
      if (round === expiry) app = await asBreak(async () => openAndSignInAgain(await kill(app), world))
    }

    // once all is calm, the next tap in a cart brings what the colleague did there
    await asBreak(() => goOffline(app, world))
    await world.clearScripts()
    await setLine(app, world, true)
    await expectSettled(app, 60_000)
    await editAsColleague(world, random)
    await make(Object.keys(units).map(suffix => ({ name: `wasser-01${suffix}`, amount: 9999, pause: 50 })))
    await expectShownAsHeld(app, world)

    // what waits for the line and for a restart arrives, though nobody answers at first
    await goOffline(app, world)
    const waiting = [
      { name: LIST_ORDER, pause: 60 },
      ...nextChanges(),
      { name: LIST_NAME, amount: 0, pause: 60 },
    ]
    const lastToggles = await make(waiting)
    const shownOrder = await app.getByTestId(LIST_ORDER).textContent()
    app = await kill(app)
    await world.script([
      ...rows.map(({ unit, directSku }) => ({ path: amountPath(unit, directSku), ...random.pick(silences) })),
      { path: LIST_ITEMS, method: 'POST', ...random.pick(silences) },
      { path: LIST_ITEMS, method: 'PATCH', ...random.pick(silences) },
    ])
    await world.device({ online: true })
    const held = await expectShownAsHeld(await openDataPage(app), world)

    for (const row of rows) {
      const { name, directSku, unit } = row
      const last = waiting.findLast(change => change.name === name && change.amount !== undefined)
      if (last) expect.soft(amountHeld(held, row), `${name}: has arrived`).toBe(last.amount)
      const sent = await world.requests({ path: amountPath(unit, directSku) })
      const places = sent.map(request => typed.get(name)?.indexOf(amountIn(request) ?? -1))
      expect.soft(places, `${name}: in order`).toEqual(places.toSorted((a, b) => Number(a) - Number(b)))
      expect.soft(sent.map(amountIn).at(-1), `${name}: none lost`).toBe(typed.get(name)?.at(-1))
      expect.soft(doubles(sent, breaks, amountIn), `${name}: none doubled`).toEqual([])
    }

    const items = (await world.requests({ path: '/shop/shopping-lists/list-wein/items**' })).filter(
      ({ method }) => method === 'POST' || method === 'DELETE',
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
    const { name, items: heldItems = [] } = held.lists['list-wein'] ?? {}
    expect
      .soft([name, heldItems.map(item => item.directSku).join(' ')], 'the list: has arrived')
      .toEqual(['0', shownOrder])
    await expect.soft(app.getByTestId(LIST_ORDER)).toHaveText(String(shownOrder))
    await expect.soft(app.getByTestId('list-title')).toHaveText(`0 (${heldItems.length})`)
    for (const directSku of products) {
      const count = heldItems.filter(item => item.directSku === directSku).length
      const text = count === 1 ? 'on the list' : 'not listed'
      await expect.soft(app.getByTestId(`listed-${directSku}`)).toHaveText(text)
      expect.soft(count).toBeLessThan(2)
      const last = lastToggles.findLast(toggle => toggle.endsWith(directSku))
      if (last) expect.soft(count, `${last}: has arrived`).toBe(last.startsWith('add') ? 1 : 0)
    }
  })
}

type Span = { from: number; to: number }
type Held = {
  carts: Record<string, { rows?: { directSku: string; amount: number }[] }>
  lists: Record<string, { name: string; items: { directSku: string }[] }>
}
const amountHeld = ({ carts }: Held, { unit, directSku }: (typeof rows)[number]) =>
  carts[unit]?.rows?.find(row => row.directSku === directSku)?.amount ?? 0
type Attributes = { amount: number; directSku: string; shoppingListItemId: string }
const attributesOf = (body: unknown) => (body as { data: { attributes: Attributes } } | null)?.data.attributes
const amountIn = ({ body }: Logged) => attributesOf(body)?.amount

/** What is refused can be sent or made again at once. */
const withoutRepeats = (made: string[]) => made.filter((what, at) => what !== made[at - 1])

/** What was sent again although the app had heard that it was done. */
const doubles = (sent: Logged[], breaks: Span[], idOf: (request: Logged) => unknown) =>
  sent.filter((request, at) =>
    sent
      .slice(0, at)
      .some(
        earlier =>
          idOf(earlier) === idOf(request) &&
          earlier.status === 200 &&
          !earlier.aborted &&
          !breaks.some(({ from, to }) => to >= earlier.time && from <= request.time),
      ),
  )

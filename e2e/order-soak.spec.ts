import type { Page } from '@playwright/test'
import { pressOnPaymentPage } from './paymentPage'
import { createRandom, type Random } from './random'
import { expect, type Script, signIn, switchTo, test, type World } from './world'

// Random orders: amounts change until the last moment, the line drops and refuses, payments are broken off, units
// switch. What the services hold in the end must be what was on screen at each press, for each order that the person
// was told of. `SEED=…` plays others, `ORDERS=…` more; a failing run names its seed in the title.

// what is lost once in a while is lost
test.describe.configure({ retries: 0 })

const firstSeed = Number(process.env.SEED ?? 1)
const ORDERS = Number(process.env.ORDERS ?? 40)

/** What is ordered for this unit is paid online. */
const PAID = 'bu-stern-mitte'
const units = ['bu-bistro-mitte', 'bu-bistro-hafen', PAID]

const ORDER = { method: 'POST', path: '/shop/v2/orders' }

type Items = { directSku: string; amount: number }[]

/** These run in the page. A finger is slower than they are. */
function inPage() {
  const find = <Found extends HTMLElement>(prefix: string) =>
    [...document.querySelectorAll<Found>(`[data-testid^="${prefix}"]`)].filter(element =>
      element.checkVisibility({ visibilityProperty: true }),
    )
  const write = (field: HTMLInputElement | HTMLTextAreaElement, value: string) => {
    Object.getOwnPropertyDescriptor(Object.getPrototypeOf(field), 'value')?.set?.call(field, value)
    field.dispatchEvent(new Event('input', { bubbles: true }))
  }
  const frame = () => new Promise(requestAnimationFrame)
  const amounts = () => find<HTMLInputElement>('amount-')

  /** Presses the order button, if that can be pressed, and tells what the cart showed. */
  const press = (): Items | undefined => {
    const [button] = find<HTMLButtonElement>('place-order-button')
    if (!button || button.disabled) return undefined
    const items = find('cart-item-').map(row => ({
      directSku: row.dataset.testid?.slice('cart-item-'.length) ?? '',
      amount: Number(row.querySelector('input')?.value),
    }))
    button.click()
    return items
  }

  Object.assign(window, {
    /** Puts products of the assortment into the cart. */
    async shop(choices: { place: number; amount: number }[]) {
      while (find('plus-').length < 8) await frame()
      for (const { place, amount } of choices) {
        const plus = find('plus-')[place]
        const id = plus?.dataset.testid?.slice('plus-'.length)
        const field = () => amounts().find(input => input.dataset.testid === `amount-${id}`)
        if (!field()) plus?.click()
        await frame()
        const open = field()
        if (open) write(open, String(amount))
      }
    },
    /** Changes amounts and tries to order after each, then waits until that is possible. */
    async order(comment: string, changes: { place: number; amount: number }[]) {
      const end = Date.now() + 15_000
      while (find('cart-item-').length === 0 && Date.now() < end) await frame()
      const field = find<HTMLTextAreaElement>('cart-comment').find(({ tagName }) => tagName === 'TEXTAREA')
      if (!field) return undefined
      write(field, comment)
      for (const { place, amount } of changes) {
        const inputs = amounts()
        const input = inputs[place % inputs.length]
        if (input) write(input, String(amount))
        await Promise.resolve()
        const items = press()
        if (items) return items
      }
      while (Date.now() < end) {
        const items = press()
        if (items) return items
        await frame()
      }
      return undefined
    },
    outcome(isPaid: boolean) {
      if (find('success-screen-header').length > 0) return 'placed'
      if (!isPaid && find('payment-method-PP').length > 0) return 'to be paid'
      return find('place-order-button')[0]?.ariaBusy === 'false' ? 'not placed' : undefined
    },
  })
}
type InPage = {
  shop: (choices: object[]) => Promise<void>
  order: (comment: string, changes: object[]) => Promise<Items | undefined>
  outcome: (isPaid: boolean) => string | undefined
}

const someAmounts = (random: Random, most: number) =>
  Array.from({ length: 1 + random.upTo(most) }, () => ({
    place: random.upTo(6),
    amount: 1 + random.upTo(40),
  }))

/** What becomes of an order on its way: mostly nothing. */
function createScript(random: Random): Script | undefined {
  const isOrder = random.chance(0.7)
  const way: Partial<Script> = random.pick([
    { drop: true },
    { drop: true, early: true },
    { delay: random.upTo(1500), early: true },
    { status: random.pick([400, 401, 404, 409, 422, 500, 502]) },
    { early: true, status: undefined, delay: 300 },
  ])
  if (random.chance(0.45)) return undefined
  return isOrder ? { ...ORDER, ...way } : { method: 'GET', path: '/shop/carts/**', ...way }
}

/** The line goes for a moment while an order is on its way. */
async function breakLine(world: World, random: Random) {
  await pause(random.upTo(250))
  await world.device({ online: false })
  await pause(300 + random.upTo(1200))
  await world.device({ online: true })
}
const pause = (time: number) => new Promise(resolve => setTimeout(resolve, time))

/** Gives what the person ends up believing. */
async function readOutcome(page: Page, world: World, random: Random, isPaid = false): Promise<string> {
  // the button is busy from the first drawing after the press on
  await page.evaluate(
    () => new Promise(resolve => requestAnimationFrame(() => requestAnimationFrame(resolve))),
  )
  const handle = await page.waitForFunction(paid => (window as unknown as InPage).outcome(paid), isPaid, {
    timeout: 40_000,
  })
  const outcome = await handle.jsonValue()
  if (outcome !== 'to be paid') return String(outcome)

  const back = () => page.getByTestId('header-back-button').filter({ visible: true }).click()
  if (random.chance(0.3)) {
    await back()
    return 'not placed'
  }
  await page.getByTestId('payment-method-PP').click()
  if (random.chance(0.3)) {
    await pressOnPaymentPage(page, 'pay-refuse')
    await back()
    await back()
    return 'not placed'
  }
  const sent = async () => (await world.requests(ORDER)).length
  const before = await sent()
  await pressOnPaymentPage(page, 'pay-now')
  await expect.poll(sent).toBeGreaterThan(before)
  return readOutcome(page, world, random, true)
}

// a trace of so many steps takes longer than the steps
test.use({ trace: 'off', contextOptions: { reducedMotion: 'reduce' } })

for (const seed of [firstSeed, firstSeed + 1, firstSeed + 2]) {
  test(`no order is wrong, doubled, or placed behind the person's back (SEED=${seed})`, async ({
    page,
    world,
  }) => {
    test.setTimeout(test.info().timeout + ORDERS * 15_000)
    const random = createRandom(seed)
    await page.addInitScript(inPage)
    await signIn(page)
    await expect(page.getByTestId('merchant-switch-button').filter({ visible: true })).toBeVisible()

    const presses: { comment: string; items: Items; outcome: string; unit: string }[] = []
    let unit = units[0] as string
    for (let round = 0; presses.length < ORDERS && round < 3 * ORDERS; round++) {
      if (random.chance(0.2)) {
        unit = random.pick(units)
        await switchTo(page, unit)
      }
      await page.getByTestId('assortment-tab').click()
      await page.evaluate(choices => (window as unknown as InPage).shop(choices), someAmounts(random, 3))
      await page.getByTestId('cart-tab').click()

      const script = createScript(random)
      if (script) await world.script(script)
      const comment = `#${round}`
      const items = await page.evaluate(
        ([text, changes]) => (window as unknown as InPage).order(text, changes),
        [comment, someAmounts(random, 4)] as const,
      )
      const broken = items && unit !== PAID && random.chance(0.2) ? breakLine(world, random) : undefined
      if (items) presses.push({ comment, items, unit, outcome: await readOutcome(page, world, random) })
      await broken
      await world.clearScripts()
      for (const button of ['omit-button', 'popup_action_button']) {
        const way = page.getByTestId(button).filter({ visible: true })
        if (await way.isVisible()) await way.dispatchEvent('click')
      }
    }

    const orders = Object.values(await world.read<Record<string, Order>>('orders')).filter(({ comment }) =>
      comment.startsWith('#'),
    )
    const inOrder = (items: Items) =>
      items
        .map(({ directSku, amount }) => `${amount} ${directSku}`)
        .toSorted()
        .join(', ')
    expect(orders.map(order => `${order.comment} ${order.unit}: ${inOrder(order.rows)}`)).toEqual(
      presses
        .filter(({ outcome }) => outcome === 'placed')
        .map(press => `${press.comment} ${press.unit}: ${inOrder(press.items)}`),
    )
    expect(orders.length).toBeGreaterThan(ORDERS / 4)
  })
}

type Order = { comment: string; unit: string; rows: Items }

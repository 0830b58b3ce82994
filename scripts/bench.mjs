// `npm run bench`: how fast the app is, in figures. `DIST`, `APP_PORT` and `SERVICES_PORT` as for the journeys.
import { spawn, spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { SourceMap } from 'node:module'
import { gzipSync } from 'node:zlib'
import { chromium } from '@playwright/test'
import { fillNewStore, GREETED } from '../e2e/device.ts'
import { findChromium } from './chromium.mjs'

const { DIST = 'dist', APP_PORT = '8099', SERVICES_PORT = '4010' } = process.env
const app = `http://127.0.0.1:${APP_PORT}`
const services = `http://127.0.0.1:${SERVICES_PORT}`
const PRODUCTS = 5000
const LIST_ITEMS = 1000
const LONG_FRAME = 34

const median = numbers => numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)]
const pause = time => new Promise(done => setTimeout(done, time))
const answers = url => fetch(url).then(Boolean, () => false)

const started = []
async function run(url, args, env) {
  if (await answers(url)) return
  started.push(spawn(process.execPath, args, { env: { ...process.env, ...env }, stdio: 'inherit' }))
  while (!(await answers(url))) await pause(100)
}

const control = async (method, path, body) => {
  const headers = { 'x-world': 'bench', 'Content-Type': 'application/json' }
  const answer = await fetch(`${services}/control/${path}`, { method, headers, body: JSON.stringify(body) })
  return answer.status === 204 ? undefined : answer.json()
}

/** Gives the first merchant as many products as a large one has, and its weekly list a thousand of them. */
async function fillWorld() {
  await control('POST', 'reset')
  const products = await control('GET', 'data/products')
  const existing = Object.values(products).filter(({ active, group }) => active && group > 9 && group < 20)
  const added = Array.from({ length: PRODUCTS - existing.length }, (_, at) => {
    const directSku = `bench-${at}`
    return [directSku, { ...products['saft-01'], directSku, merchantSku: directSku, name: `Saft ${at}` }]
  })
  const items = added
    .slice(0, LIST_ITEMS)
    .map(([directSku]) => ({ id: directSku, directSku, plannedQuantity: 1 }))
  const lists = { 'list-woche': { items }, 'list-bar': { items: items.slice(0, 10) } }
  await control('PATCH', 'data', { products: Object.fromEntries(added), lists })
}

/** Runs in the page before the app: tells which rows React draws. Its developer tools listen in the same place. */
function countDrawnRows() {
  const drawn = []
  const DREW = 1
  const visit = fiber => {
    for (let each = fiber.child; each; each = each.sibling) {
      const before = each.alternate
      if (each.flags & DREW && each.memoizedProps?.item?.directSku && 'mappedCartItem' in each.memoizedProps)
        drawn.push(each.memoizedProps.item.directSku)
      // what hasn't been visited still is what it was
      if (before && before.child === each.child) continue
      visit(each)
    }
  }
  window.drawnRows = drawn
  window.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberUnmount() {},
    onPostCommitFiberRoot() {},
    onCommitFiberRoot: (_, root) => visit(root.current),
  }
}

/** From the start of the page until a row of the list can be tapped, with nothing above it. */
const timeToList = (page, { row, tab }) =>
  page.evaluate(
    wanted =>
      new Promise(done => {
        const look = () => {
          if (wanted.tab) document.querySelector(wanted.tab)?.click()
          const element = document.querySelector(wanted.row)
          const { left = 0, top = 0 } = element?.getBoundingClientRect() ?? {}
          const isOpen = element?.contains(document.elementFromPoint(left + 5, top + 20))
          if (element && isOpen) requestAnimationFrame(() => done(performance.now()))
          else requestAnimationFrame(look)
        }
        look()
      }),
    { row, tab },
  )

/** Scrolls from the first row to the last, and notes how long each frame took. */
const scrollThrough = (page, row) =>
  page.evaluate(async selector => {
    let list = [...document.querySelectorAll(selector)].find(({ offsetParent }) => offsetParent)
    while (!['auto', 'scroll'].includes(getComputedStyle(list).overflowY)) list = list.parentElement
    const nextFrame = () => new Promise(requestAnimationFrame)
    const frames = []
    let last = await nextFrame()
    for (let resting = 0; resting < 120; ) {
      const { scrollTop } = list
      list.scrollTop += 480
      const now = await nextFrame()
      frames.push(now - last)
      last = now
      // at the end, or a page is on its way
      resting = list.scrollTop === scrollTop ? resting + 1 : 0
    }
    return { frames: frames.slice(0, -120), height: list.scrollHeight }
  }, row)

/** From each tap until the frame with the new amount has been painted, and the rows that were drawn for it. */
async function tapThrough(page) {
  await page.evaluate(() => {
    window.taps = []
    document.addEventListener(
      'click',
      ({ timeStamp }) =>
        requestAnimationFrame(() => {
          const { port1, port2 } = new MessageChannel()
          port1.onmessage = () => window.taps.push(performance.now() - timeStamp)
          port2.postMessage(undefined)
        }),
      true,
    )
  })
  const rows = []
  for (let tap = 0; tap < 20; tap++) {
    const [x, y] = await page.evaluate(() => {
      window.drawnRows.splice(0)
      const buttons = [...document.querySelectorAll('[data-testid^=product-] [data-testid^=plus-]:enabled')]
      const places = buttons.map(button => button.getBoundingClientRect())
      const { right, top } = places.find(place => place.width > 0 && place.top > 300)
      return [right - 25, top + 20]
    })
    await page.mouse.click(x, y)
    await pause(300)
    rows.push(await page.evaluate(() => new Set(window.drawnRows).size))
  }
  return { time: median(await page.evaluate(() => window.taps)), rows: Math.max(...rows) }
}

/** From a tap or a key until the title of a shopping list has been painted with that number of items. */
async function timeToCount(page, count, act) {
  await page.evaluate(wanted => {
    window.counted = new Promise(done => {
      const look = began => {
        const isThere = document
          .querySelector('[data-testid=shopping-list-title]')
          ?.textContent.endsWith(`(${wanted})`)
        requestAnimationFrame(() => (isThere ? done(performance.now() - began) : look(began)))
      }
      for (const type of ['click', 'keydown'])
        document.addEventListener(type, ({ timeStamp }) => look(timeStamp), { capture: true, once: true })
    })
  }, count)
  await act()
  return page.evaluate(() => window.counted)
}

/** What a shopping list costs that has been seen before. */
async function measureShoppingList(page, id, count) {
  const front = testId => page.getByTestId(testId).filter({ visible: true }).last()
  const leave = () => front('header-back-button').click()
  const openings = []
  for (let run = 0; run < 6; run++) {
    if (run > 0) await leave()
    await pause(1500) // until all is read and stored
    openings.push(await timeToCount(page, count, () => front(`shopping-list-${id}`).click()))
  }
  await pause(1500)
  const taps = await tapThrough(page)

  await control('POST', 'device', { online: false })
  await pause(1500)
  const searches = []
  for (let run = 0; run < 6; run++) {
    // the slowest search is the one that finds nothing
    await front('search-input').fill(run % 2 ? '' : 'Holunderblüte')
    searches.push(await timeToCount(page, run % 2 ? count : 0, () => page.keyboard.press('Enter')))
  }
  await control('POST', 'device', { online: true })
  await pause(1500)
  await leave()
  const [opening, search] = [openings.slice(1), searches].map(times => median(times).toFixed(0))
  return `A shopping list of ${count}: opens in ${opening} ms, a tap takes ${taps.time.toFixed(1)} ms, a search without a line ${search} ms`
}

async function signIn(page) {
  await page.goto(app)
  await page.getByTestId('onboarding-screen').waitFor()
  await page.getByTestId('splash-screen').waitFor({ state: 'hidden' })
  const skip = page.getByTestId('onboardingSkipButton')
  if (await skip.isVisible()) await skip.click()
  await page.getByTestId('onboardingLoginButton').click()
  await page.getByTestId('email-input').fill('anna@example.com')
  await page.getByTestId('password-input').fill('Sonne123!')
  await page.getByTestId('login-button').click()
  await page.getByTestId('assortment-tab').click()
  await page.locator('[data-testid^=product-]:visible').first().waitFor()
  await pause(1500) // until it is stored
}

/** The script that a first visit waits for. Its source map tells which of its lines are the libraries'. */
function weighDownload() {
  const script = DIST + readFileSync(`${DIST}/index.html`, 'utf8').match(/<script src="([^"]+)"/)[1]
  const lines = readFileSync(script, 'utf8').split('\n')
  const weigh = some => `${(gzipSync(some.join('\n')).length / 1000).toFixed(0)} kB`
  if (!existsSync(`${script}.map`)) return weigh(lines)
  const map = new SourceMap(JSON.parse(readFileSync(`${script}.map`, 'utf8')))
  const isLibrary = (line, at) => map.findEntry(at, line.length).originalSource?.includes('node_modules/')
  return `${weigh(lines)} (the bare libraries: ${weigh(lines.filter(isLibrary))})`
}

const catalogue = { address: app, row: '[data-testid^=product-]', tab: '[data-testid=assortment-tab]' }
const plainList = { address: `${app}/?dev=list`, row: '[data-testid=row]' }

async function measure() {
  await fillWorld()
  const browser = await chromium.launch({ executablePath: findChromium() })
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    locale: 'de-DE',
    extraHTTPHeaders: { 'x-world': 'bench' },
  })
  const page = await context.newPage()
  await page.addInitScript(fillNewStore, { origin: app, values: GREETED })
  await page.addInitScript(countDrawnRows)
  await signIn(page)

  const openings = async list => {
    const times = []
    for (let run = 0; run < 7; run++) {
      await page.goto(list.address, { waitUntil: 'commit' })
      times.push(await timeToList(page, list))
    }
    return `${median(times).toFixed(0)} ms`
  }
  const scrolling = async list => {
    const { frames, height } = await scrollThrough(page, list.row)
    const long = frames.filter(time => time > LONG_FRAME).length
    return `${long} of ${frames.length} frames, ${Math.round(height / 213)} rows`
  }
  const plain = { opening: await openings(plainList), scrolling: await scrolling(plainList) }
  const opening = await openings(catalogue)
  const few = await tapThrough(page)
  const long = await scrolling(catalogue)
  const many = await tapThrough(page)
  await page.goto(app)
  const shortList = await measureShoppingList(page, 'list-bar', 10)
  const longList = await measureShoppingList(page, 'list-woche', LIST_ITEMS)
  await browser.close()

  console.log(`
The first download, gzipped: ${weighDownload()}
From opening the app to a usable catalogue: ${opening} (a plain list: ${plain.opening})
Longer than ${LONG_FRAME} ms while scrolling: ${long} (a plain list: ${plain.scrolling})
From a tap on plus to the painted amount: ${few.time.toFixed(1)} ms with few products, ${many.time.toFixed(1)} ms with ${PRODUCTS}
Rows drawn for a tap: ${few.rows} with few products, ${many.rows} with ${PRODUCTS}
${shortList}
${longList}`)
}

// what a changed amount costs on the device, without a browser
const jest = ['--selectProjects', 'app', '--testMatch', '<rootDir>/src/**/*.bench.ts']
spawnSync(process.execPath, ['node_modules/jest/bin/jest.js', ...jest], {
  stdio: ['ignore', 'inherit', 'ignore'],
})

try {
  await run(`${services}/device`, ['local-services/main.ts'], { PORT: SERVICES_PORT })
  await run(app, ['scripts/serve.mjs', DIST, APP_PORT])
  await measure()
} finally {
  for (const child of started) child.kill()
}

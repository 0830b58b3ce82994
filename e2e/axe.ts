// axe-core looks at every screen that a journey passes. While the journey runs, the page is only copied, just before
// the person acts and at the end. The copies are judged afterwards, where no clock is faked and nothing moves.
import type { Browser, BrowserContext } from '@playwright/test'
import axe from 'axe-core'
import { colors } from '../design-system/src/tokens/colors'

const { bluewhale, gray, green, melon, plum, red, secondary, white } = colors

/** The brand's colours that are too faint for text. Those without a ground are so even on white. */
const GIVEN_COLOURS: { ink: string; ground?: string }[] = [
  { ink: gray[60] }, // quiet facts
  { ink: bluewhale[40] }, // labels of fields
  { ink: green[50] }, // links
  { ink: plum[30] }, // answers of the survey that aren't chosen
  { ink: white, ground: green[50] }, // the library's main button, the button of empty tabs
  { ink: white, ground: green[40] }, // an order's new status in the chat
  { ink: white, ground: secondary[40] }, // the plum button while it loads
  { ink: red[50], ground: melon[20] }, // discounts
  { ink: red[50], ground: plum[5] }, // a rejected order's card in the chat
  { ink: red[50], ground: melon[40] }, // the button that aborts
]

const OPTIONS: axe.RunOptions = {
  resultTypes: ['violations'],
  iframes: false,
  preload: false,
  rules: {
    // Chrome and Firefox let the keyboard into such areas by themselves
    'scrollable-region-focusable': { enabled: false },
    // reads the lines of a card as one word, which no name contains
    'label-content-name-mismatch': { enabled: false },
  },
}

type Copy = { html: string; title: string; pieces: number[]; size: { width: number; height: number } }
type Watched = typeof window & {
  axe: typeof axe
  keepCopy: (copy: Copy) => void
  copyPage: () => Copy | undefined
}

/** Runs in the app's page. A copy is made only when a piece is in front that this page hasn't shown before. */
function installCopier() {
  const page = window as Watched
  const shown = new Set<number>()
  const isShown = (element: Element) =>
    element.checkVisibility({ visibilityProperty: true, opacityProperty: true }) ||
    getComputedStyle(element).display === 'contents'

  /** A number for each element, from its kind and look and those of all around it; not from its words or place. */
  function piecesOf(element: Element, around: number): number[] {
    if (!isShown(element)) return []
    const { tagName, role, classList, style, textContent } = element as HTMLElement
    const look = [classList, style.color, style.backgroundColor]
    let piece = around
    for (const letter of `${[tagName, role, element.getAttributeNames(), !textContent, look]}`)
      piece = (piece * 31 + letter.charCodeAt(0)) | 0
    return [piece, ...[...element.children].flatMap(child => piecesOf(child, piece))]
  }

  page.copyPage = () => {
    const front = [...document.querySelectorAll('#root, [role="dialog"]:not([aria-hidden="true"] *)')].at(-1)
    const pieces = front ? [...new Set(piecesOf(front, 0))].filter(piece => !shown.has(piece)) : []
    if (!front || pieces.length === 0) return
    for (const piece of pieces) shown.add(piece)
    const css = [...document.styleSheets].flatMap(sheet => [...sheet.cssRules].map(rule => rule.cssText))
    const html = `<style>${css.join('\n')}</style>${front.outerHTML}`
    return { html, title: document.title, pieces, size: { width: innerWidth, height: innerHeight } }
  }

  const keep = () => {
    const copy = page.copyPage()
    if (copy) page.keepCopy(copy)
  }
  for (const action of ['pointerdown', 'keydown', 'input', 'offline', 'visibilitychange', 'beforeunload'])
    addEventListener(action, keep, { capture: true })
}

/** Runs in an empty page. */
async function judge({ html, options }: { html: string; options: axe.RunOptions }) {
  document.body.innerHTML = html
  const front = document.body.lastElementChild as HTMLElement
  for (const hidden of front.querySelectorAll('[aria-hidden="true"]')) {
    // the carousel hides its slides, and copies of them, at moments that it doesn't tell
    const isSlide = hidden.matches('[data-testid^="__CAROUSEL"]')
    if (isSlide || !hidden.checkVisibility({ visibilityProperty: true })) hidden.remove()
  }
  // what was sliding in or fading is put where it comes to rest
  front.style.transform = 'none'
  for (const { style } of document.body.querySelectorAll<HTMLElement>('*')) {
    if (style.opacity !== '0') style.opacity = '1'
    style.animation = 'none'
  }
  return (await (window as Watched).axe.run(front, options)).violations
}

function isSerious({ impact, any }: axe.NodeResult) {
  const { fgColor, bgColor } = any.find(({ id }) => id === 'color-contrast')?.data ?? {}
  const isGiven = GIVEN_COLOURS.some(
    ({ ink, ground }) => ink.toLowerCase() === fgColor && (!ground || ground.toLowerCase() === bgColor),
  )
  return (impact === 'serious' || impact === 'critical') && !isGiven
}

/** The pieces that this worker has found sound: the second journey through a screen costs next to nothing. */
const sound = new Set<number>()
const isNew = ({ pieces }: Copy) => pieces.some(piece => !sound.has(piece))

async function findFaults(browser: Browser, copies: Copy[]) {
  if (!copies.some(isNew)) return []
  const page = await browser.newPage({ offline: true })
  await page.evaluate(axe.source)
  const faults: string[] = []
  for (const copy of copies) {
    if (!isNew(copy)) continue
    await page.setViewportSize(copy.size)
    const violations = await page.evaluate(judge, { html: copy.html, options: OPTIONS })
    const found = violations.flatMap(({ id, nodes }) =>
      nodes.filter(isSerious).map(node => `${id} on "${copy.title}"\n${node.html}\n${node.failureSummary}`),
    )
    faults.push(...found)
    if (found.length === 0) for (const piece of copy.pieces) sound.add(piece)
  }
  await page.close()
  return [...new Set(faults)]
}

/** Starts to watch. What it gives tells the serious faults of all that the pages have shown since. */
export async function watchAccess(context: BrowserContext) {
  const copies: Copy[] = []
  await context.exposeFunction('keepCopy', (copy: Copy) => void copies.push(copy))
  await context.addInitScript(installCopier)

  return async () => {
    for (const page of context.pages()) {
      // a page that was killed shows nothing any more
      const last = await page.evaluate(() => (window as Watched).copyPage()).catch(() => undefined)
      if (last) copies.push(last)
    }
    return findFaults(context.browser() as Browser, copies.splice(0))
  }
}

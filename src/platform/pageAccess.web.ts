// What phones do by themselves for people without a mouse or without sight, and the browser kit doesn't.

const COVERED = '[aria-hidden="true"] *'
const appName = document.title
let hasNavigated = false
let announced: HTMLElement | undefined

/** The screen that has come to the front gets the focus on its first heading, as soon as it has one. */
export function announceScreen() {
  hasNavigated = true
  followHeading()
}

function followHeading() {
  const heading = document.querySelector<HTMLElement>(`[role="heading"]:not(${COVERED}, [role="dialog"] *)`)
  const hasDialog = document.querySelector(`[role="dialog"]:not(${COVERED})`) !== null
  if (hasDialog && !heading) return
  const title = [heading?.textContent?.trim(), appName].filter(Boolean).join(' – ')
  if (document.title !== title) document.title = title

  if (!hasNavigated || hasDialog || !heading || heading === announced) return
  hasNavigated = false
  announced = heading
  // in a window that is smaller than the app
  scrollTo(0, 0)
  if (document.activeElement?.matches(`:is(input, textarea):not(${COVERED})`)) return
  heading.tabIndex = -1
  heading.focus({ preventScroll: true })
}

new MutationObserver(followHeading).observe(document.body, {
  subtree: true,
  childList: true,
  characterData: true,
  attributeFilter: ['aria-hidden'],
})

const pressedBy: Record<string, string> = {
  ' ': '[role="radio"], [role="checkbox"], [role="switch"], [role="tab"]',
  Enter: '[role="link"]:not(a)',
}

function press(event: KeyboardEvent) {
  const controls = pressedBy[event.key]
  if (!controls || !(event.target instanceof HTMLElement) || !event.target.matches(controls)) return
  event.preventDefault()
  if (!event.repeat) event.target.click()
}

document.addEventListener('keydown', press, { capture: true })

/** All controls but links within texts, which users select to copy them. */
export const BUTTONS = 'button, div[tabindex="0"]:not([dir="auto"])'
/** The last touch since the last press of a mouse, whether it has ended or not. On Windows, pens that scroll also touch. */
let lastTouch: Touch | undefined

/** Whether a finger has pressed last. Browsers then also send the events of a mouse. */
export const isFinger = () => lastTouch !== undefined

/**
 * Browsers don't report the end of a touch if the touched element has disappeared, as after a double tap on a product. After
 * a long touch, they send no mouse events. The app would then ignore the mouse: "Order now" until the next touch, other
 * buttons once.
 */
function endTouch({ pointerType, target }: PointerEvent) {
  if (pointerType === 'touch' || !lastTouch) return
  // React Native for Web reads the touches from this event, and would fail without them. Safari's `TouchEvent` accepts no
  // arrays.
  const touches = { touches: [], changedTouches: [lastTouch] }
  lastTouch = undefined
  target?.dispatchEvent(Object.assign(new Event('touchcancel', { bubbles: true }), touches))
  target?.dispatchEvent(new MouseEvent('mouseup', { bubbles: true }))
}

/** A finger that holds the plus button would open the browser's menu, and the amount would stop changing. */
function handleMenu(event: Event) {
  if (!isFinger() || !(event.target as Element).closest(BUTTONS)) return
  event.preventDefault()
  event.stopPropagation()
}

addEventListener('touchstart', event => (lastTouch = event.changedTouches[0]), { capture: true })
addEventListener('pointerdown', endTouch, { capture: true })
addEventListener('contextmenu', handleMenu, { capture: true })

/** A mouse drag ends with a click on what lies below it: drop that one click. */
export function swallowClick() {
  const drop = (event: Event) => {
    event.stopPropagation()
    event.preventDefault()
  }
  addEventListener('click', drop, { capture: true, once: true })
  const giveUp = () => setTimeout(() => removeEventListener('click', drop, { capture: true }), 0)
  addEventListener('pointerup', giveUp, { once: true })
}

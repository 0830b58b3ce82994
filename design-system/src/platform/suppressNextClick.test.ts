import { suppressNextClick } from './suppressNextClick.web'

test.each([
  ['the click that follows a drag is ignored', ['pointerup'], 0],
  ['a click after that works', ['pointerup', 'click'], 1],
  ['if the browser has taken over the touch, no click follows, and the next one works', ['pointercancel'], 1],
  ['the next press works at once', ['pointerup', 'pointerdown'], 1],
])('%s', async (_, events, clicks) => {
  const onClick = jest.fn()
  document.body.addEventListener('click', onClick)
  suppressNextClick()
  for (const type of events) document.body.dispatchEvent(new Event(type, { bubbles: true }))
  // browsers send the click of a drag at once, and a tap later
  if (clicks > 0 && !events.includes('pointerdown')) await new Promise(resolve => setTimeout(resolve))
  document.body.click()
  expect(onClick).toHaveBeenCalledTimes(clicks)
})

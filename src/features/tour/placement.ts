export type Size = { width: number; height: number }
export type Rectangle = Size & { x: number; y: number }

type Offsets = { top?: number; bottom?: number; left?: number; right?: number }

export type Placement = {
  /** What the veil covers. */
  canvas: Size
  spotlight: Rectangle
  arrow: Offsets
  dot: Offsets
  card: Offsets & { maxWidth: number }
}

/** Between spotlight and card, and between card and screen. Also the length of the arrow. */
export const GAP = 29
export const ARROW_WIDTH = 6
export const DOT_SIZE = 12
/** So far before the card the arrow starts: its other end lies under the card. */
const ARROW_REACH = 26

/** Puts the card on the side of the control that has more room. Both rectangles are measured in the window. */
export function placeAround(control: Rectangle, container: Rectangle): Placement {
  const { width, height } = control
  const x = control.x - container.x
  const y = control.y - container.y
  const centre = { x: x + width / 2, y: y + height / 2 }
  const isBelow = Math.abs(centre.y - container.height) > centre.y
  const extendsLeft = centre.x > Math.abs(centre.x - container.width)

  const vertical = isBelow ? 'top' : 'bottom'
  const distance = isBelow ? y + height + GAP : container.height - y + GAP
  const horizontal = extendsLeft ? 'right' : 'left'
  const room = extendsLeft ? container.width - x - width : x
  const margin = room >= 1 ? room : GAP
  const arrowAt = (offset: number) => floored({ [vertical]: distance - ARROW_REACH, [horizontal]: offset })

  return {
    canvas: { width: container.width, height: container.height },
    spotlight: floored({ x: Math.max(x, 0), y: Math.max(y, 0), width, height }),
    arrow: arrowAt(margin + GAP),
    dot: arrowAt(margin + GAP - (DOT_SIZE - ARROW_WIDTH) / 2),
    card: floored({ [vertical]: distance, [horizontal]: margin, maxWidth: container.width - margin - GAP }),
  }
}

const floored = <Numbers extends Record<string, number>>(numbers: Numbers) =>
  Object.fromEntries(Object.entries(numbers).map(([name, value]) => [name, Math.floor(value)])) as Numbers

/** Props for a horizontal scroll view, which the mouse wheel otherwise scrolls only with the Shift key. */
export const sidewaysWheelProps = {
  onWheel({ currentTarget, deltaX, deltaY }: WheelEvent) {
    if (deltaX === 0) (currentTarget as HTMLElement).scrollLeft += deltaY
  },
}

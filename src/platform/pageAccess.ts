/** Phones tell screen readers of a new screen by themselves. */
export function announceScreen() {}

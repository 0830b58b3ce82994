/** Does nothing on phones, where screen readers announce new screens by themselves. */
export function announceScreen() {}

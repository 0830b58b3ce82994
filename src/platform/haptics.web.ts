export function vibrate() {}

/** Does nothing on phones. */
export function distinguishMouse() {}

/** Only needed in browsers. */
export const isClickLikely = () => false

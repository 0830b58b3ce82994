/** Does nothing on phones. */
export function handleKeys() {}

/** Whether the user is moving the focus with the Tab key. */
export const isTabbing = () => false

/** Only needed in browsers. */
export function releaseFocus(_element: unknown) {}

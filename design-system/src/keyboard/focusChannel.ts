import { createListeners } from '@brenvo/toolbox'

const { subscribe, tell } = createListeners()

/** How a text field tells the scroll view around it that it has the focus. */
export const focusChannel = { publish: tell, subscribe }

/** Phones don't press what a finger drags. */
export const swallowClick = () => {}

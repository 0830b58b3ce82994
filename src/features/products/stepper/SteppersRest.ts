import { createContext } from 'react'

/** While it is true no stepper can be used, wherever it stands. `CartItemsProvider` decides. */
export const SteppersRest = createContext(false)

import type { ChangeName } from './changes'
import { type ChangeOptions, useChange } from './useChange'

/** The hook of a change that needs nothing beside it. */
export const changeHook =
  <Name extends ChangeName>(name: Name) =>
  <Context>(options?: ChangeOptions<Name, Context>) =>
    useChange(name, options)

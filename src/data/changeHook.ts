import type { ChangeName } from './changes'
import { type ChangeOptions, useChange } from './useChange'

/** The hook of a change of the table. What its callers say is laid over its own options. */
export const changeHook =
  <Name extends ChangeName>(name: Name, own?: ChangeOptions<Name>) =>
  <Context>(options?: ChangeOptions<Name, Context>) =>
    useChange<Name, Context>(name, { ...(own as object), ...options })

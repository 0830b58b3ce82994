import { useLayoutEffect, useRef, useState } from 'react'

type Handlers = Record<string, ((...values: never[]) => unknown) | undefined>

/**
 * The same functions for good, which always do what the newest ones do. Rows of long lists can hold on to them, and
 * don't redraw because a screen did. Which functions there are is settled at first.
 */
export function useStableHandlers<Given extends Handlers>(handlers: Given): Given {
  const newest = useRef(handlers)
  useLayoutEffect(() => {
    newest.current = handlers
  })
  const [stable] = useState(() => {
    const names = Object.keys(handlers).filter(name => handlers[name])
    return Object.fromEntries(
      names.map(name => [name, (...values: never[]) => newest.current[name]?.(...values)]),
    ) as Given
  })
  return stable
}

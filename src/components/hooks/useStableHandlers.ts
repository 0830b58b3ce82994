import { useLayoutEffect, useMemo, useRef } from 'react'

type Handlers = Record<string, ((...values: never[]) => unknown) | undefined>

/**
 * The same functions for good, which always do what the newest ones do. Rows of long lists can hold on to them, and
 * don't redraw because a screen did. They are made anew only when one comes or goes.
 */
export function useStableHandlers<Given extends Handlers>(handlers: Given): Given {
  const newest = useRef(handlers)
  useLayoutEffect(() => {
    newest.current = handlers
  })
  const given = Object.keys(handlers)
    .filter(name => handlers[name])
    .join()
  return useMemo(() => {
    const names = given.split(',').filter(Boolean)
    return Object.fromEntries(
      names.map(name => [name, (...values: never[]) => newest.current[name]?.(...values)]),
    ) as Given
  }, [given])
}
